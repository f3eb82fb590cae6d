import { homeState } from '../../session/HomeViewModel'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'

/** The game record of whoever is measured. Without one there's no game, and the user is told so. */
export async function findGameRecord(): Promise<number | undefined> {
  if (!homeState.skillRecord) await whileLoading(homeState.loadMissingGameProfile())
  const id = homeState.skillRecord?.game_record_id
  if (!id) showToast('数据错误，请刷新重试。')
  return id
}
