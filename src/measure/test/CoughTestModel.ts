import { sendCoughFollowUpBytes, sendStartCoughPeakFlow } from '../../device'
import { CoughPeakFlowReportPage } from '../../health/pages'
import { openPage } from '../../navigation/navigator'
import { showSaveCacheTrainDataDialog, type UnsentResult, unsentResults } from '../../store'
import { coughFlowChart } from '../../ui/chart'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import {
  coughPeakFlow,
  gradeLungTest,
  isCalibrated,
  type LitresPerMinute,
  ReportSource,
  TrainModel,
} from '../breath'
import { uploadResult, whileSaving } from '../trainer/saveResult'
import { keepBreathReport } from '../trainer/uploadBreathReport'
import { BreathTest } from './BreathTest'
import { TrainerTestModel } from './TrainerTestModel'

const SPOKEN_INSTRUCTION = '深吸一口气，屏息3-5秒，进型2-3次短促有力咳嗽，咳嗽时收缩腹肌'
const INSTRUCTION_SHOWN_FOR = 8000

export class CoughTestModel extends TrainerTestModel<void, void> {
  chart = coughFlowChart()
  test = this.newTest()
  instructionVisible = true
  private isReady = false

  /** Of the last cough, not of the best. */
  get peakCoughFlow(): LitresPerMinute {
    const last = this.test.result.trials.at(-1)
    return last ? coughPeakFlow(last) : 0
  }

  protected startTrainer() {
    return sendStartCoughPeakFlow()
  }

  protected override prepareTrainer() {
    super.prepareTrainer()
    sendCoughFollowUpBytes()
  }

  protected override calibrated(value: number) {
    if (this.isReady) return
    if (!isCalibrated(value)) {
      showToast('校准异常,正在退出')
      return this.close()
    }
    this.isReady = true
    this.prompt(SPOKEN_INSTRUCTION, () => !this.test.hasBegun)
    this.after(INSTRUCTION_SHOWN_FOR, () => {
      this.instructionVisible = false
      this.notify()
    })
    this.startTrainer()
  }

  /** The result is safe on the phone while the user makes up their mind. */
  protected finish() {
    const { result } = this.test
    gradeLungTest(result)
    const { patientId, deviceName } = this
    const context = { patientId, deviceName, source: ReportSource.test }
    this.askToSave(keepBreathReport(result, 'CacheTypePCF', context))
  }

  private askToSave(report: Promise<UnsentResult>) {
    showAppDialog({
      title: '温馨提示',
      message: '您已完成3次咳嗽峰流速测试，是否保存？',
      buttonMode: 2,
      cancelText: '重测',
      confirmText: '保存',
      allowBack: false,
      barrierDismissible: false,
      closeBeforeConfirm: true,
      onConfirm: () => this.saveCoughPeakFlow(report),
      onCancel: (dialog) => {
        dialog.close()
        report.then(({ id }) => unsentResults.remove(id))
        this.retestCoughPeakFlow()
      },
    })
  }

  private retestCoughPeakFlow() {
    this.chart = coughFlowChart()
    this.test = this.newTest()
    this.notify()
    this.checkTrainer()
    this.startTrainer()
  }

  private async saveCoughPeakFlow(report: Promise<UnsentResult>) {
    const { reportId, unsent } = await whileSaving(report.then(uploadResult))
    if (reportId) return openPage(CoughPeakFlowReportPage, { recordId: reportId }, { replace: this.page })
    if (!unsent) return showToast('保存成功')
    const mayLeave = await showSaveCacheTrainDataDialog([unsent], '咳嗽峰流速')
    if (mayLeave) this.close()
    // Neither sent nor kept: both can be tried again.
    if (mayLeave === undefined) this.askToSave(report)
  }

  private newTest() {
    return new BreathTest(TrainModel.coughPeakFlow, {
      chart: this.chart,
      paramG: () => this.paramG(false),
      onBreathTaken: (message) => {
        this.instructionVisible = false
        if (this.test.triesLeft > 0) showToast(message)
        this.notify()
      },
      onOver: (outcome) => this.testOver(outcome),
    })
  }
}
