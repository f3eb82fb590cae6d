import { homeState } from '../../session/HomeViewModel'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'

/** The game record of whoever is measured. Without one there's no game, and the user is told so. */
export async function findGameRecord(): Promise<number | undefined> {
  if (!homeState.skillRecord) await whileLoading(homeState.loadMissingGameProfile())
  // Skills don't grow before a lung test, and there may have been one on another phone.
  else if (!homeState.skillRecord.test_id) homeState.loadGameProfile()
  const id = homeState.skillRecord?.game_record_id
  if (!id) showToast('数据错误，请刷新重试。')
  return id
}
