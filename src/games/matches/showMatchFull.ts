import { showAppDialog } from '../../ui/overlays/appDialog'

/** Nobody else can join. */
export const showMatchFull = () => showAppDialog({ message: '此活动已满，去看看其他比赛吧', buttonMode: 1 })
