import { onVisibilityChange } from '../platform/visibility'
import { layerStack } from '../ui/layers/LayerStack'
import { showModalDialog } from '../ui/overlays/overlay'
import { hideToast } from '../ui/overlays/toast'
import styles from './exitApp.module.css'

/**
 * A page can't close its own app. All that was open ends, nothing but the request to close the app is left, and the
 * back key leads out. Whoever comes back starts the app anew.
 */
export function exitApp() {
  layerStack.set([])
  hideToast()
  showModalDialog(() => <p className={styles.closed}>请关闭应用</p>, {
    allowBack: false,
    barrierDismissible: false,
  })
  onVisibilityChange((hidden) => hidden || location.reload())
}
