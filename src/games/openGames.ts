import { apiGet, asObject } from '../api'
import { toInteger } from '../api/read'
import { openPage } from '../navigation/navigator'
import { requestPermission } from '../platform/permissions'
import { homeState } from '../session/HomeViewModel'
import { whileLoading } from '../ui/overlays/loading'
import { showPointsRewardToast } from '../ui/overlays/pointsReward'
import { showToast } from '../ui/overlays/toast'
import type { GroupPlan } from './group/BreathGroup'
import { BirdGamePage, MicrophoneTreePage, MoneyTreePage } from './pages'
import { findGameRecord } from './shared/findGameRecord'

/** The tree of whoever is measured, and then the beans that a task has earned meanwhile. */
export async function openMoneyTree() {
  const gameId = await findGameRecord()
  if (!gameId) return
  const points = await openPage(MoneyTreePage, { gameId: String(gameId) })
  if (points) showPointsRewardToast(points, '任务完成')
}

/** The same for the bird, which flies only so often a day. `begins` hears that it does now. */
export async function openBirdGame(plan: GroupPlan, begins: () => void) {
  if (!(await findGameRecord())) return
  // Its own record is asked for separately, and may not have come.
  if (!homeState.birdReportId) await whileLoading(homeState.loadGameProfile())
  const flights = { game_record_id: homeState.birdReportId }
  const reply = await whileLoading(apiGet('game/bird/number', flights))
  if (!reply.ok) return showToast(reply.refusal)
  const left = asObject(reply.data)
  if (!left || toInteger(left.num) === 0) return showToast('今日训练组数已用光,请明天再来吧!')
  begins()
  const points = await openPage(BirdGamePage, plan)
  if (points) showPointsRewardToast(points, '任务完成')
}

/** The tree without a trainer. The microphone is asked for, though the trial measures nothing. */
export async function openMicrophoneTrial() {
  if (await requestPermission('microphone')) await openPage(MicrophoneTreePage)
  else showToast('获取权限失败')
}
