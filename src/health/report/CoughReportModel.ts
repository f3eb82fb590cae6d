import { apiGet } from '../../api'
import { Field, list, looseNumber, type RecordOf, record, recordOrNone, textForm } from '../../api/read'
import { breathColour, type Chart, coughFlowChart } from '../../ui/chart'
import { decimalText } from '../../ui/texts/decimalText'
import { ReportModel } from './ReportModel'
import { ReportPerson } from './ReportPerson'

const CurvePoint = record({ ts: looseNumber, flow: looseNumber })
/** What isn't a list is no curve. */
const curves = new Field((value, path) =>
  Array.isArray(value)
    ? value.filter(Array.isArray).map((points, at) => list(CurvePoint).read(points, `${path}[${at}]`)!)
    : undefined,
)

/** The back end's report of a cough test, whose result is the peak cough flow. */
export const PcfReport = record({
  person_info: recordOrNone(ReportPerson),
  report_info: recordOrNone(
    record({
      time: textForm,
      /** Peak flows in L/min. */
      PCF_data: record({ best: textForm, act1: textForm, act2: textForm, act3: textForm }),
      PCF_curve_list: curves.or([]),
    }),
  ),
})
export type PcfReport = RecordOf<typeof PcfReport>

interface CoughReport extends PcfReport {
  readonly chart: Chart
}

/** One cough test: the one with this id; with 0, or among the other latest reports, the latest one. */
export class CoughReportModel extends ReportModel<CoughReport> {
  constructor(readonly recordId?: number) {
    super()
  }

  protected request(patientId: number) {
    const coughs = { record_id: this.recordId ?? 0, jzrid: patientId }
    return apiGet('partner/medicine/breath/pcf-report', coughs, { signal: this.signal })
  }

  protected read(data: unknown): CoughReport | undefined {
    const report = PcfReport.fromJson(data)
    // Someone who was never tested has an empty report there.
    if (this.recordId === undefined && report.person_info?.name === undefined) return undefined
    return { ...report, chart: coughCurves(report) }
  }
}

/** The coughs over one another. */
function coughCurves({ report_info }: PcfReport): Chart {
  const chart = coughFlowChart()
  for (const [at, points] of (report_info?.PCF_curve_list ?? []).entries()) {
    const series = chart.beginLiveSeries(at, breathColour(at))
    for (const { ts = 0, flow = 0 } of points) chart.addChartPoint(ts, flow, series)
  }
  return chart
}

/** The best of the three coughs in L/min, with at least one decimal. */
export function bestCough({ report_info }: PcfReport): string {
  const { act1, act2, act3 } = report_info?.PCF_data ?? {}
  return decimalText(Math.max(...[act1, act2, act3].map((flow) => Number(flow) || 0)))
}
