import { showAppDialog } from '../../ui/overlays/appDialog'

/** The doctor takes no questions now. */
export const showNotOpen = () =>
  showAppDialog({ message: '顾问暂未开启此功能', buttonMode: 1, confirmText: '知道了' }).closed
