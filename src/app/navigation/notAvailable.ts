import { showToast } from '../../ui/overlays/toast'

/** The one notice for what the app knows of but doesn't have yet. */
export const notAvailable = '该功能暂未开放，敬请期待'

export const showNotAvailable = () => showToast(notAvailable)
