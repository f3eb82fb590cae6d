import { type ApiResult, apiFailureResponse, apiPost, asObject } from '../../api'
import { toNumber } from '../../api/read'
import { DEVICE_LOST, deviceManager } from '../../device'
import type { BreathWaveProcessor } from '../../measure/breath'
import { goBack } from '../../navigation/navigator'
import { turnToLandscape } from '../../platform/turnToLandscape'
import { fetchBirdRecordId, homeState } from '../../session/HomeViewModel'
import { askUser } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import type { GroupPlan } from '../group/BreathGroup'
import { GamePageModel } from '../group/GamePageModel'
import { showBirdRanking } from '../rankings/showBirdRanking'
import { playGameSound } from '../scene/sounds'
import { BirdFlight } from './BirdFlight'
import { type FlightTexts, flightTexts } from './flightTexts'

/** One group of breaths, each of which carries the bird on. */
export class BirdGameModel extends GamePageModel<GroupPlan> {
  protected readonly game = {
    name: '小鸟游戏',
    consent: 'treaty_birds',
    guideSeen: 'bardGif',
    news: 'trend_bird_talent',
  } as const
  /** Always as wide, whatever the screen is: all flights stand in one ranking. */
  readonly flight = new BirdFlight({ width: 800, height: 360, rounds: this.args.breathCount })
  readonly isInhaled = this.args.trainModel === 3
  round = 1
  /** Once the bird has landed for good. */
  result?: FlightTexts
  private turnBack = () => {}
  /** Of whoever flies, however long the page stays open. */
  private recordId = homeState.birdReportId
  /** The flight on its way to the back end. */
  private saving?: Promise<ApiResult>

  /** Until the player has also read how far the bird has come. */
  override get isMeasuring(): boolean {
    return this.group !== undefined
  }

  override start() {
    super.start()
    this.turn()
    this.own(() => this.secureFlight())
    this.loadRankingNews()
    this.play()
  }

  /** What opens above it is made for an upright screen. */
  override covered() {
    this.turnBack()
    super.covered()
  }

  override uncovered() {
    this.turn()
    super.uncovered()
  }

  override async back() {
    if (await askUser({ title: '提示', message: '是否退出？', barrierDismissible: false })) this.leave()
  }

  /** How full the patient's chest is, from 0 to 1. */
  readonly chest = (): number => {
    const run = this.group?.run
    return run?.isBreathing ? 1 - Math.exp(run.result.ToVol - run.volume) : 0
  }

  /** The flight has gone on. */
  flown() {
    if (this.flight.over && !this.result) this.landed()
  }

  /** Whoever looks at it knows the news. */
  showRanking() {
    this.hasRankingNews = false
    this.notify()
    return showBirdRanking()
  }

  /** Saves what was breathed and closes the page with what that has earned. */
  leave() {
    return this.saveAndClose(() => this.taskPoints)
  }

  protected takeBreath({ peakPressure, volume }: BreathWaveProcessor, round: number) {
    this.round = round
    this.flight.takeBreath(peakPressure, volume * 1000, round)
    playGameSound('wings')
  }

  /** The bird is still in the air. The last breath hasn't reached it if the app was hidden meanwhile. */
  protected groupDone() {
    this.round = this.args.breathCount
    this.flight.endAtLanding()
    this.saveGroup()
  }

  protected endAfterHalt() {
    this.leave()
  }

  protected endAfterFault() {
    this.leave()
  }

  /** After the last breath the game goes on without it. */
  protected trainerLost() {
    if (this.group?.run.isOver) return
    showToast(DEVICE_LOST)
    this.saveAndClose()
  }

  private turn() {
    this.turnBack = this.own(turnToLandscape(goBack))
  }

  private async play() {
    if (!(await this.acceptsRisk())) return
    await this.showGuide(this.isInhaled)
    if (deviceManager.bleDeviceOfType()) this.begin(this.args)
    else this.trainerLost()
  }

  /** The best flight comes with the answer. Whoever leaves before that has saved this one all the same. */
  private async landed() {
    const { metres } = this.flight
    this.result = flightTexts(metres)
    this.notify()
    const reply = await this.saveFlight()
    if (!reply.ok) return
    this.result = flightTexts(metres, toNumber(asObject(reply.data)?.best_distance))
    this.notify()
  }

  private saveFlight(): Promise<ApiResult> {
    const save = async () => {
      this.recordId ||= (await fetchBirdRecordId(this.patientId)) ?? 0
      // Without a record it would be nobody's.
      if (!this.recordId) return apiFailureResponse()
      const flown = { best_distance: this.flight.metres, game_record_id: this.recordId }
      return apiPost('game/bird/save', flown)
    }
    this.saving = save()
    return this.saving
  }

  /** Tries once more when the page closes, for the network or the session may have failed as the bird landed. */
  private async secureFlight() {
    if (!this.saving || (await this.saving).ok) return
    const reply = await this.saveFlight()
    if (!reply.ok) showToast('本次里程保存失败', true)
  }

  private saveAndClose(earned: () => number | undefined = () => undefined) {
    return this.once(async () => {
      try {
        await whileLoading(this.saveGroup(), { text: '保存中...', showText: true })
      } finally {
        // Whoever takes the box away has waited long enough; the report goes up without the page.
        this.close(earned())
      }
    })
  }
}
