import { type ApiResult, apiGet } from '../../api'
import { looseInteger, type RecordOf, record, recordOrNone, textForm } from '../../api/read'
import { readableList } from '../../api/readable'
import { showToast } from '../../ui/overlays/toast'
import { ReportModel } from './ReportModel'
import { ReportPerson } from './ReportPerson'

const Indicator = record({
  field: textForm.or(''),
  unit: textForm.or(''),
  test: textForm.or('0'),
  /** 1 marks a value out of the ordinary. */
  is_tab: looseInteger.or(0),
  ref: textForm.or('--'),
  /** The measured value as a fraction of the predicted one. */
  per: textForm.or('--'),
})

export const TestReport = record({
  person: recordOrNone(ReportPerson).from('wenzhen').or({}),
  tested: recordOrNone(record({ bmi: textForm, date: textForm }))
    .from('wenzhen')
    .or({}),
  indicators: readableList(Indicator).from('data').or([]),
})
export type TestReport = RecordOf<typeof TestReport>

/** The strength of the breathing muscles in one lung-function test: the latest one, or the one with this group key. */
export class TestReportModel extends ReportModel<TestReport> {
  constructor(readonly groupKey = '') {
    super()
  }

  protected request(patientId: number) {
    const { groupKey, signal } = this
    return groupKey
      ? apiGet('breath/record/breath-detail-test', { group_key: groupKey }, { signal })
      : apiGet('breath/report/latest-test-report', { jzrid: patientId }, { signal })
  }

  protected read = TestReport.fromJson

  protected override refused({ errorMsg, refusal }: ApiResult) {
    if (errorMsg !== '暂无数据') showToast(refusal)
  }
}

/** The rows of the table: MIP and MEP, in the order in which the back end sent them. */
export function strengthRows({ indicators }: TestReport) {
  return indicators
    .filter(({ field }) => field === 'MIP' || field === 'MEP')
    .map(({ field, unit, test, is_tab, ref, per }) => ({
      field,
      unit,
      measured: decimal(test, 0),
      isAbnormal: is_tab === 1,
      predicted: ref,
      percent: decimal(per, 1, 100),
    }))
}

/** Nothing was measured where the back end sends 0. What isn't a number is shown as it came. */
function decimal(text: string, decimals: number, factor = 1): string {
  const value = Number(text)
  if (value === 0) return '--'
  return Number.isNaN(value) ? text : (value * factor).toFixed(decimals)
}
