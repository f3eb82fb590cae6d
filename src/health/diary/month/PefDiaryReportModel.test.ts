import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../../standin/testing'
import { testPage } from '../../../navigation/testPage'
import { patients } from '../../../session/patients'
import { beginUserSession } from '../../../session/session'
import { toasts } from '../../../ui/overlays/toast'
import { chooseOption } from '../../../ui/pickers/chooseOnWheels'
import { saveTypedPeakFlow } from '../saveTypedPeakFlow'
import { PefDiaryReportModel } from './PefDiaryReportModel'

vi.mock(import('../../../platform/turnToLandscape'), () => ({ turnToLandscape: () => () => {} }))
// Only `chooseOption` is replaced, so that a test can decide what the user picks; the module's
// other exports stay real.
vi.mock(import('../../../ui/pickers/chooseOnWheels'), async (original) => ({
  ...(await original()),
  chooseOption: vi.fn(),
}))

const standIn = serveRequests()
const PEF = 'dudiraz/asthma-diary/peftrend'
let report: PefDiaryReportModel

beforeEach(async () => {
  // Only Date is faked: the timers that `vi.waitFor` polls with must go on running. Months count
  // from 0, so 2 is March.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 31) })
  await beginUserSession(await standIn.token())
  await patients.load()
  report = new PefDiaryReportModel(testPage())
})

afterEach(() => {
  report.dispose()
  vi.useRealTimers()
})

const answered = () =>
  vi.waitFor(() => expect([report.peaks.viewState, report.symptomDays.viewState]).not.toContain('busy'))

test('offers the months of this year up to now, and drops what comes late of the one before', async () => {
  // Holds back March's answer until `letGo`, by when February is already shown.
  const letGo = standIn.holdAnswer(PEF)
  report.start()
  expect(report).toMatchObject({ year: 2026, month: 3 })

  // The chooser answers with a position, so 1 is February.
  vi.mocked(chooseOption).mockResolvedValueOnce(1)
  await report.chooseMonth()
  // Three months, as it is March, with position 2, the current month, chosen beforehand.
  expect(chooseOption).toHaveBeenCalledWith(expect.anything(), ['1月', '2月', '3月'], 2)
  await answered()
  const february = report.peaks.record
  expect(february!.at(-1)!.day).toBe(28)
  // March's answer arrives only now and must not replace February's record.
  await letGo()
  expect(report).toMatchObject({ month: 2, peaks: { record: february } })

  // Closing the chooser without a choice leaves month and record as they were.
  vi.mocked(chooseOption).mockResolvedValueOnce(undefined)
  await report.chooseMonth()
  expect(report).toMatchObject({ month: 2, peaks: { record: february } })
})

test('what the back end refuses is told and can be asked for again; the rest of the month stands', async () => {
  await standIn.fail({ kind: 'answer', path: PEF, code: 0, message: '', times: 1 })
  report.start()
  await answered()
  expect(toasts.current()?.text).toBe('出错了')
  expect(report.peaks).toMatchObject({ viewState: 'error', record: undefined })
  expect(report.symptomDays.record).not.toHaveLength(0)

  report.retry()
  await answered()
  expect(report.peaks.record).not.toHaveLength(0)
  // Two requests on opening and one for the retry: the symptom days had their record and weren't
  // asked for again.
  expect(await standIn.requests('dudiraz/asthma-diary')).toHaveLength(3)
})

test('whoever is measured meanwhile has a diary of their own', async () => {
  report.start()
  await answered()
  const other = patients.list.at(-1)!
  expect(other).not.toBe(patients.current)
  patients.choose(other)
  // Checked before anything is awaited: the former patient's records must be gone at once, not
  // just when the new ones arrive.
  expect(report).toMatchObject({ peaks: { record: undefined }, symptomDays: { record: undefined } })
  await answered()
  expect((await standIn.requests(PEF)).at(-1)).toMatchObject({ data: { jzrid: other.id, date: '2026-03' } })
})

test('a peak flow that was still being saved when the month opened shows there too', async () => {
  report.start()
  await answered()
  const body = { jzrid: patients.current!.id, date: '2026-03-31 8:5', value: 350, id: 0, is_auto: 0 } as const
  await saveTypedPeakFlow({ body, seen: [] })
  // The test itself asks for no reload; the model has to do so by listening for
  // PeakFlowSavedEvent.
  await vi.waitFor(() => expect(report.peaks.record!.at(-1)!.day).toBe(31))
})
