import { openPage } from '../../navigation/navigator'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { PkMatchDetailPage } from '../pages'
import type { PkMatch } from './matchRecords'

/** The back end may leave out the id of a match, which then leads nowhere. */
export async function openMatch({ id }: PkMatch) {
  if (id !== undefined) await openPage(PkMatchDetailPage, { id })
}

/** Nobody else can join. */
export function showMatchFull() {
  showAppDialog({ message: '此活动已满，去看看其他比赛吧', buttonMode: 1 })
}
