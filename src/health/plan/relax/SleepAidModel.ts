/*
 * Runs a set of breaths by the clock, with music beside it, and reports a finished set to the plan
 * it was opened for. toggle() begins or rests; each tick works out the step anew from the time
 * passed, and the tick that uses up the last repetition ends the set.
 */
import { apiGet, LOCAL_FAILURE } from '../../../api'
import type { Page } from '../../../navigation/Page'
import { localDate } from '../../../platform/dates'
import { fireEvent } from '../../../ui/events'
import { showToast } from '../../../ui/overlays/toast'
import { chooseAmount } from '../../../ui/pickers/chooseFromSheet'
import { PlanChangedEvent } from '../PlanChangedEvent'
import type { PlanTaskArgs } from '../pages'
import { type BreathingStep, BreathPhase, breathingStep } from './breathingStep'
import { RelaxationModel } from './RelaxationModel'
import { sleepAid } from './relaxations'
import type { Scene } from './SceneList'

/**
 * Stands for "not running" by identity: isRunning compares with this very object, so an equal copy
 * would count as running.
 */
const stopped = { phase: BreathPhase.stopped, countdown: 0 }

export class SleepAidModel extends RelaxationModel<PlanTaskArgs | undefined> {
  /** Repetitions of this set that are still to do. */
  left = 4
  step: Pick<BreathingStep, 'phase' | 'countdown'> = stopped
  /**
   * What `left` returns to after a whole set. A rest leaves `left` alone, so the next begin goes
   * on with the repetitions that remain.
   */
  private setSize = this.left
  /** A whole set has been done, so nothing is lost by leaving. */
  private finished = false
  private stopClock = () => {}

  constructor(page: Page<PlanTaskArgs | undefined, void>) {
    super(page, sleepAid)
  }

  get isRunning(): boolean {
    return this.step !== stopped
  }

  toggle() {
    if (this.isRunning) this.rest()
    else this.begin()
  }

  chooseRepetitions() {
    return this.once(async () => {
      const amount = await chooseAmount('设置次数', [1, 2, 3, 4, 5, 6, 7, 8], '次')
      if (!amount) return
      // Stops the clock first, as its next tick would overwrite `left` from the old amount.
      this.rest()
      this.left = this.setSize = amount
      this.notify()
    })
  }

  override async back() {
    if (this.finished || (await this.wantsToEnd())) this.close()
  }

  private begin() {
    // The breath starts over at inhaling after a rest; only the repetitions are kept. In the
    // second of 4, left is 4 + 1 - 2 = 3, and the next begin counts from 3.
    const start = performance.now()
    const { left } = this
    const breathe = () => {
      // Ticks are not exact: one at 4.98 seconds has to count as 5, or a number would stand twice
      // as long.
      const step = breathingStep(Math.round((performance.now() - start) / 1000))
      this.left = left + 1 - step.repetition
      this.step = step
      if (this.left <= 0) this.finishSet()
      else this.notify()
    }
    this.stopClock = this.every(1000, breathe)
    breathe()
    // Comes after the first step is set. Music that starts while nothing is running makes
    // musicChanged rest.
    this.playMusic()
  }

  protected rest() {
    this.stopClock()
    // Set before the music pauses, so that musicChanged doesn't take this pause for one made by
    // the phone.
    this.step = stopped
    this.pauseMusic()
    this.notify()
  }

  private finishSet() {
    this.left = this.setSize
    this.finished = true
    this.rest()
    showToast('本次锻炼已完成')
    this.report()
  }

  /**
   * Does nothing when the page was opened without a task. If the plan's date isn't today, is_sign
   * is true and the date goes along; otherwise no date is sent.
   */
  private async report() {
    const { record, planDate: plan_date } = this.args ?? {}
    if (!record?.id) return
    // Midnight may have passed since the page was opened.
    const is_sign = plan_date !== localDate()
    const query = { id: record.id, is_sign, ...(is_sign && { plan_date }) }
    const reply = await apiGet('plan/complete', query)
    // Maybe only the answer was lost.
    if (reply.ok || reply.code === LOCAL_FAILURE) fireEvent(new PlanChangedEvent())
    if (!reply.ok) showToast(reply.errorMsg || '出错了')
  }

  protected override musicChanged() {
    // The phone has paused it, as it does for a call, or its own buttons have started it.
    if (this.music === (this.isRunning ? 'paused' : 'playing')) this.rest()
    else this.notify()
  }

  protected sceneArrived(first: Scene) {
    this.scene = first
    if (this.isRunning) this.playMusic()
    this.notify()
  }

  protected sceneChosen(scene: Scene) {
    // Must come before the scene is replaced: pauseMusic only pauses the clip of the current
    // scene, so the old one would play on.
    this.rest()
    this.scene = scene
    this.notify()
  }
}
