import { apiGet } from '../../api'
import { sendStartExhaleTest, sendStartInhaleTest } from '../../device'
import { isDevicePromptSoundOn, setDevicePromptSound, stopSpeaking } from '../../media/speech'
import { homeState } from '../../session/HomeViewModel'
import { showSaveCacheTrainDataDialog, type UnsentResult, withhold } from '../../store'
import { chartSeries, filledArea, flowVolumeChart } from '../../ui/chart'
import { showAppDialog } from '../../ui/overlays/appDialog'
import type { Overlay } from '../../ui/overlays/overlay'
import {
  expiratoryGradeText,
  gradeLungTest,
  type Millilitres,
  type PredictedValues,
  predictedValues,
  qcResultSpans,
  ReportSource,
  referenceCurves,
  TrainModel,
} from '../breath'
import type { LungTestArgs, MeasuredPeakFlow, TestVisit } from '../pages'
import { acceptsLoss, type SavedReport, uploadResult, whileSaving } from '../trainer/saveResult'
import { keepBreathReport } from '../trainer/uploadBreathReport'
import { BreathTest } from './BreathTest'
import { chooseAfterLungTest } from './chooseAfterLungTest'
import { TrainerTestModel } from './TrainerTestModel'

const startPrompts = {
  1: '开始吸气测试，慢慢呼气,呼尽，然后快速用力吸气至无法吸入为止',
  2: '开始呼气测试，慢慢吸气，吸饱，然后快速用力呼气至无法呼出为止',
}

const pressureHelp = {
  1: '最大吸气压力(MIP)高低代表吸气肌所能举起的重量',
  2: '最大呼气压力(MEP)高低代表呼气肌所能举起的重量',
}

export class LungTestModel extends TrainerTestModel<LungTestArgs, TestVisit | MeasuredPeakFlow | true> {
  kind = this.args.firstTestKind
  predicted = this.predict()
  chart = this.newChart()
  test = this.newTest()
  /** For a moment the page says which test begins. */
  announcing = true
  private exhaleGrade?: string
  /** The three breaths as they are sent, however often that takes: the back end may have them without having said so. */
  private measured?: Promise<UnsentResult>
  private saved?: Promise<SavedReport>
  private measuredAt?: Date
  /** The first test of a pair, if it only waits on the phone. The report that is offered after the second shows both. */
  private unsentFirst?: UnsentResult
  private finishing = false
  /** What the page explains or asks gives way to the end of a breath. */
  private dialog?: Overlay

  override start() {
    // Whoever opened the page tells the plan, unless the session ends while the test is still being saved.
    if (this.args.progress) this.own(withhold(this.args.progress.id))
    super.start()
    if (!this.disposed) this.announce()
  }

  /** The volume at which the bar is full. */
  get fullVolume(): Millilitres | undefined {
    return this.predicted && 1.1 * this.predicted.refFvc
  }

  /** Trainers of the R series show less of their own. */
  get isSeriesR(): boolean {
    return this.deviceName.startsWith('R')
  }

  togglePromptSound() {
    setDevicePromptSound(!isDevicePromptSoundOn())
    if (!isDevicePromptSoundOn()) stopSpeaking()
    this.notify()
  }

  showMaxPressureHelp() {
    this.dialog = showAppDialog({ message: pressureHelp[this.kind], buttonMode: 1 })
  }

  /** The page's own back button. */
  requestLungTestExit() {
    if (this.test.result.breathe_count === 3) return this.finish()
    this.dialog = showAppDialog({
      title: '测试未完成，确定要退出吗？',
      content: null,
      buttonMode: 2,
      confirmText: '退出',
      barrierDismissible: false,
      onConfirm: () => this.close(this.unfinishedVisit()),
    })
  }

  /** The phone's back key leaves at once, unless that would lose a result that was neither sent nor kept. */
  override async back() {
    if (this.saved) return this.close(this.peakFlow)
    if (this.test.outcome !== 'complete' || (await acceptsLoss('测试'))) return this.close()
    this.finish()
  }

  /** For whoever asked for it, such as the diary, which hears of it only when the page closes. */
  private get peakFlow(): MeasuredPeakFlow | undefined {
    const { args, measuredAt, test } = this
    if (args.answer !== 'peakFlow' || !measuredAt) return undefined
    return { litresPerSecond: test.result.PkFlo, time: measuredAt }
  }

  /** What is done of the sequence when the patient leaves in the middle of a test. */
  unfinishedVisit(): TestVisit | undefined {
    if (this.kind === this.args.firstTestKind) return undefined
    return this.kind === 2 ? { isall: 1 } : { isall: 2, result: this.exhaleGrade }
  }

  private announce() {
    this.announcing = true
    this.after(1500, () => {
      this.announcing = false
      this.notify()
    })
    this.prompt(startPrompts[this.kind], () => !this.test.hasBegun)
    // The back end is asked for its teaching video at each start; nothing shows it here.
    apiGet('appcommon/getsettinggroup', { group: 'teaching_video' }, { isQuiet: true })
  }

  private restartLungTest() {
    this.kind = this.kind === 1 ? 2 : 1
    this.predicted = this.predict()
    this.chart = this.newChart()
    this.test = this.newTest()
    this.measured = undefined
    this.saved = undefined
    this.notify()
    this.checkTrainer()
    if (this.disposed) return
    this.startTrainer()
    this.announce()
  }

  protected startTrainer() {
    return this.kind === 1 ? sendStartInhaleTest() : sendStartExhaleTest()
  }

  private predict(): PredictedValues | undefined {
    return this.person && predictedValues(this.person, this.kind)
  }

  private newChart() {
    const chart = flowVolumeChart()
    if (!this.predicted || this.kind !== TrainModel.exhaleTest) return chart
    const { predicted, normalBand } = referenceCurves(this.predicted)
    const points = (curve: typeof predicted) => curve.map(([x, y]) => ({ x, y }))
    chart.addBackgroundSeries(
      filledArea('rgb(55 142 239 / 12%)', points(normalBand)),
      chartSeries('#378eef', points(predicted)),
    )
    return chart
  }

  private newTest() {
    return new BreathTest(this.kind, {
      chart: this.chart,
      paramG: () => this.paramG(this.kind === 1),
      limits: () => homeState.breathLimits,
      onBreathEnd: (restNow) => {
        this.dialog?.close()
        if (restNow) this.prompt('休息一下，准备下一口气')
      },
      onBreathTaken: () => this.notify(),
      onOver: (outcome) => this.testOver(outcome),
    })
  }

  /** However often it's called, the result goes up once and one question is asked at a time. */
  protected async finish() {
    if (this.finishing) return
    this.finishing = true
    try {
      this.saved ??= this.save()
      await this.goOnAfter(await whileSaving(this.saved, this.args.progress))
    } finally {
      this.finishing = false
    }
  }

  private async goOnAfter({ reportId, unsent }: SavedReport) {
    const { result } = this.test
    const { firstTestKind, bothKinds, answer, progress } = this.args
    const goesOn = answer === 'visit' && bothKinds && this.kind === firstTestKind
    const choice = await chooseAfterLungTest({
      grade: expiratoryGradeText(result.QC_result, result.train_model),
      explanation: qcResultSpans(result.QC_result, result.train_model),
      nextTest: goesOn ? (this.kind === 1 ? '呼气测试' : '吸气测试') : undefined,
    })
    if (!choice) return
    const waiting = [unsent, progress].filter((result) => result !== undefined)
    const mayGoOn = !unsent || (await showSaveCacheTrainDataDialog(waiting))
    // Neither sent nor kept: the page's back button tries both again.
    if (mayGoOn === undefined) this.saved = undefined
    if (!mayGoOn) return
    if (choice === 'end') return this.close()
    if (goesOn) {
      this.unsentFirst = unsent
      return this.restartLungTest()
    }

    if (answer === 'peakFlow') return this.close(this.peakFlow)
    if (answer === undefined) return this.close(progress && !unsent ? true : undefined)
    this.close({
      id: reportId === undefined ? undefined : String(reportId),
      result: this.exhaleGrade,
      isall: 3,
      group_key: this.args.groupKey,
    })
  }

  private async save(): Promise<SavedReport> {
    this.measured ??= this.keepResult()
    const saved = await uploadResult(await this.measured, this.args.progress)
    if (saved.unsent || !this.unsentFirst) return saved
    const first = await uploadResult(this.unsentFirst)
    // A report without it would look as if it had never been measured.
    return first.unsent ? first : saved
  }

  /** The result is safe on the phone before anyone is asked anything. */
  private keepResult(): Promise<UnsentResult> {
    const { result } = this.test
    this.measuredAt = new Date()
    gradeLungTest(result)
    result.group_key = this.args.groupKey ?? null
    this.exhaleGrade = expiratoryGradeText(result.QC_result, this.kind) ?? this.exhaleGrade
    return keepBreathReport(result, this.kind === 1 ? 'CacheTypeTestIn' : 'CacheTypeTestOut', {
      patientId: this.patientId,
      deviceName: this.deviceName,
      source: this.args.progress ? ReportSource.plan : ReportSource.test,
    })
  }
}
