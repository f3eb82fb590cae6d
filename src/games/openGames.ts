import { homeState } from '../app/HomeViewModel'
import { openPage } from '../app/navigation/navigator'
import { requestPermission } from '../platform/permissions'
import { whileLoading } from '../ui/overlays/loading'
import { showPointsRewardToast } from '../ui/overlays/pointsReward'
import { showToast } from '../ui/overlays/toast'
import { MicrophoneTreePage, MoneyTreePage } from './pages'

/** The tree of whoever is measured, and then the beans that a task has earned meanwhile. */
export async function openMoneyTree() {
  if (!homeState.skillRecord) await whileLoading(homeState.loadMissingGameProfile())
  const gameId = homeState.skillRecord?.game_record_id
  if (!gameId) return showToast('数据错误，请刷新重试。')
  const points = await openPage(MoneyTreePage, { gameId: String(gameId) })
  if (points) showPointsRewardToast(points, '任务完成')
}

/** The tree without a trainer. The microphone is asked for, though the trial measures nothing. */
export async function openMicrophoneTrial() {
  if (await requestPermission('microphone')) await openPage(MicrophoneTreePage)
  else showToast('获取权限失败')
}
