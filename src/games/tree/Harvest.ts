import { apiPost, asObject } from '../../api'
import { toInteger } from '../../api/read'
import type { BreathWaveProcessor, DeviceBreathResult } from '../../measure/breath'
import type { TrainingDirection } from '../../measure/pages'
import { pause } from '../../platform/pause'
import { userCenter } from '../../session/UserCenterModel'
import { showPointsRewardToast } from '../../ui/overlays/pointsReward'
import { showToast } from '../../ui/overlays/toast'

/** The coins of a breath fall before its beans are counted. */
const COINS_FALL = 500

interface HarvestOptions {
  readonly gameId: number
  readonly trainModel: TrainingDirection
  /** Somebody still plays, who may be told of each breath. */
  readonly isWatched: () => boolean
}

/** The beans that one group of breaths shakes from the tree. */
export class Harvest {
  beans = 0
  private readonly claims: Promise<void>[] = []

  constructor(private readonly options: HarvestOptions) {}

  /** Asks for the beans of a breath. Those of the last one are told with the whole harvest. */
  claim(breath: BreathWaveProcessor, group: DeviceBreathResult, isLast: boolean) {
    const { gameId, trainModel } = this.options
    // The back end has these names for quite other figures.
    const worth = { FVC: breath.volume, MEP: group.PkSIn, FIVC: group.PkVol, MIP: breath.peakPressure }
    this.claims.push(this.ask({ game_record_id: gameId, train_model: trainModel, ...worth }, isLast))
  }

  /** Settles when the back end has answered for all breaths. */
  async isIn() {
    await Promise.all(this.claims)
  }

  private async ask(claim: object, isLast: boolean) {
    if (!isLast) await pause(COINS_FALL)
    const reply = await apiPost('game/swordsman/addjifen', claim)
    if (!reply.ok) return
    const earned = toInteger(asObject(reply.data)?.jifen) ?? 0
    const tells = this.options.isWatched()
    if (earned <= 0) {
      if (tells && reply.errorMsg?.trim()) showToast(reply.errorMsg, true)
      return
    }
    this.beans += earned
    const { currentUser } = userCenter
    if (currentUser) userCenter.setUser({ ...currentUser, jifen: (currentUser.jifen ?? 0) + earned })
    if (tells && !isLast) showPointsRewardToast(earned, '')
  }
}
