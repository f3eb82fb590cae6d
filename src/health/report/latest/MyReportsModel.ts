import type { TabModel } from '../../../navigation/tabModule'
import { patients } from '../../../session/patients'
import { ensureLoggedIn } from '../../../session/session'
import { BaseModel } from '../../../ui/BaseModel'
import { showToast } from '../../../ui/overlays/toast'
import { CoughReportModel } from '../CoughReportModel'
import { InhalerAssessmentReportModel } from '../inhaler/InhalerAssessmentReportModel'
import { InhalerTrainingResultModel } from '../inhaler/InhalerTrainingResultModel'
import { TestReportModel } from '../TestReportModel'
import { TrainingReportModel } from '../TrainingReportModel'

const reportModels = {
  test: TestReportModel,
  medication: InhalerAssessmentReportModel,
  cough: CoughReportModel,
  medicationtrain: InhalerTrainingResultModel,
  train: TrainingReportModel,
}
export type ReportKey = keyof typeof reportModels
type AnyReport = InstanceType<(typeof reportModels)[ReportKey]>

/** The latest reports of the person measured, one kind at a time. */
export class MyReportsModel extends BaseModel implements TabModel {
  selectedKey: ReportKey = 'test'
  report: AnyReport = new TestReportModel()

  start() {
    this.follow(patients)
    this.own(() => this.report.dispose())
    this.report.start()
    if (!patients.current) this.load()
  }

  async load() {
    if (!ensureLoggedIn()) return
    const loaded = await patients.load()
    if (!loaded && patients.failure) showToast('数据获取失败请重试')
  }

  selectTab(key: ReportKey) {
    if (key === this.selectedKey) return
    this.report.dispose()
    this.selectedKey = key
    this.report = new reportModels[key]()
    this.report.start()
    this.notify()
  }
}
