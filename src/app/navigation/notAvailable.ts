import { showToast } from '../../ui/overlays/toast'

/** The one notice for pages that the app knows of but doesn't have yet. */
export function showNotAvailable() {
  showToast('该功能暂未开放，敬请期待')
}
