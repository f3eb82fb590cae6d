import { decimalText } from '../../../ui/texts/decimalText'
import { NOT_PRESSED } from '../InhalerDevice'
import type { AssessmentReportItem, InhalerDeviceRecord, MedicationBreathRecord } from './records'

/** What a figure is called, what was measured, and what the inhaler asks for. */
export type FigureRow = readonly [label: string, value: string, reference: string]

/** One inhalation of an assessment. */
export function measurementRows({ data, profile, apparatus, eivAvg }: MedicationBreathRecord): FigureRow[] {
  const { medicineEit, medicineBht } = profile
  const { targetLoadLevel, insptMin, insptMax, bhtMin, hmct } = apparatus
  const effective = Number(eivAvg) || 0
  const flow = meanFlow(effective, Number(medicineEit) || 0)
  return [
    ['阻力级别', targetLoadLevel, '--'],
    ['吸气峰流速', `${data.inhaleFlow.toFixed(2)}L/min`, range(apparatus.pefRange)],
    ['平均最佳吸气流速', flow ? `${flow.toFixed(2)}L/min` : '0', range(apparatus.aeifRange)],
    ['最佳吸气容积占比', `${percent(effective, data.toVol)}%`, '--'],
    ['最佳吸气时间', `${medicineEit}s`, `${insptMin}-${insptMax}s`],
    ['屏气时间', `${medicineBht}s`, `>${bhtMin}s`],
    ['手口协调时间', pressed(data.tsln, apparatus, `${decimalText(data.tsln)}s`), hmct ? `<${hmct}s` : '--'],
  ]
}

/** One inhaler in the report of an assessment. */
export function assessmentRows(item: AssessmentReportItem): FigureRow[] {
  const { toVol, eivAvg, inhaleTime, medicineEit, tsln, apparatus } = item
  const { insptMin, insptMax, bhtMin, bhtMax, hmct } = apparatus
  const peakRange = range(apparatus.pefRange)
  const timeRange = `${insptMin}-${insptMax}`
  const flow = meanFlow(eivAvg, medicineEit)
  return [
    ['吸气峰流速PIFr(L/min)', item.inhaleFlow.toFixed(2), peakRange],
    ['吸气容积(L)', toVol.toFixed(2), '--'],
    ['最佳吸气容积(L)', eivAvg.toFixed(2), '--'],
    ['最佳吸气容积占比%', percent(eivAvg, toVol), '--'],
    ['吸气时间(s)', inhaleTime.toFixed(2), timeRange],
    ['最佳吸气时间(s)', medicineEit.toFixed(2), timeRange],
    ['最佳吸气时间占比%', item.bhtRate.toFixed(2), '--'],
    ['平均吸气流速(L/min)', meanFlow(rounded(toVol), rounded(inhaleTime)).toFixed(2), peakRange],
    ['平均最佳吸气流速(L/min)', flow ? flow.toFixed(2) : '0', range(apparatus.aeifRange)],
    ['吸气后屏气时间(s)', item.medicineBht.toFixed(2), `${bhtMin}-${bhtMax}`],
    ['手口协调时间(s)', pressed(tsln, apparatus, tsln.toFixed(2)), hmct ? `< ${hmct}` : '--'],
  ]
}

const range = (limits: string) => limits.replaceAll(',', '-')

const rounded = (value: number) => Number(value.toFixed(2))

/** In L/min; 0 where nothing was inhaled, or in no time. */
const meanFlow = (litres: number, seconds: number) => (seconds ? litres / (seconds / 60) : 0)

/** As the rounded figures beside it say. */
function percent(part: number, whole: number): string {
  return rounded(whole) ? ((rounded(part) / rounded(whole)) * 100).toFixed(2) : '0.00'
}

/** Some inhalers need no press. */
function pressed(delay: number, { hmct }: InhalerDeviceRecord, text: string): string {
  if (!hmct) return '--'
  return delay === NOT_PRESSED ? '未检测到' : text
}
