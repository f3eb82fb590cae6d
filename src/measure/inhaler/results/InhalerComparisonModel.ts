import { InhalerAssessmentReportScreen } from '../../../health/pages'
import { openPage, popToFirstRoute } from '../../../navigation/navigator'
import { PageModel } from '../../../navigation/Page'
import type { ChartBar } from '../../../ui/chart'
import { measurementRows } from './figureRows'
import { isUsed, Measurements } from './Measurements'
import type { MedicationBreathRecord } from './records'

/** Tells the inhalers of a comparison apart, by their place in it. */
export const deviceColour = (position: number) => ['#2196f3', '#ff9800'][position] ?? '#4caf50'

const figures = [
  '阻力级别',
  '吸气峰流速',
  '平均最佳吸气流速',
  '屏气时间',
  '最佳吸气容积占比',
  '最佳吸气时间',
  '手口协调时间',
]

export class InhalerComparisonModel extends PageModel<{ groupKey: string }, number> {
  readonly measurements = this.part(new Measurements(this.args.groupKey))
  /** The bars show how much was inhaled effectively; otherwise how long. */
  volumeMode = true

  override start() {
    this.measurements.load()
  }

  /** For each inhaler the measurement that counts. */
  get compared(): readonly MedicationBreathRecord[] {
    return (this.measurements.record ?? []).filter(isUsed)
  }

  get bars(): readonly ChartBar[] {
    return this.compared.map(({ apparatus, eivAvg, profile }, position) => ({
      label: apparatus.name,
      value: (this.volumeMode ? Number(eivAvg) * 1000 : Number(profile.medicineEit)) || 0,
      colour: deviceColour(position),
    }))
  }

  /** The name of each figure, and then its value for each inhaler. */
  get rows(): readonly (readonly string[])[] {
    const measured = this.compared.map(
      (record) => new Map(measurementRows(record).map(([label, value]) => [label, value])),
    )
    return figures.map((label) => [label, ...measured.map((values) => values.get(label)!)])
  }

  showVolume(volumeMode: boolean) {
    this.volumeMode = volumeMode
    this.notify()
  }

  /** The assessment ends with its report: nothing leads back into it. */
  openReport() {
    const { groupKey } = this.args
    popToFirstRoute()
    openPage(InhalerAssessmentReportScreen, { groupKey, endsAssessment: true })
  }
}
