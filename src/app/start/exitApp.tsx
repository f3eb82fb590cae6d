import { showModalDialog } from '../../ui/overlays/overlay'
import styles from './exitApp.module.css'

/** A page can't close its own app: nothing but the request to close it is left on the screen. */
export function exitApp() {
  showModalDialog(() => <p className={styles.closed}>请关闭应用</p>, {
    allowBack: false,
    barrierDismissible: false,
  })
}
