import { type ApiResult, apiGet, apiPost, type JsonObject, recordsOf } from '../api'
import { looseInteger, looseNumber, record, textForm } from '../api/read'
import { dateOf } from '../platform/dates'
import { fireEvent } from '../ui/events'

/** As the asthma diary takes it. */
export type PeakFlowBody = {
  readonly jzrid?: number
  /** With the time, such as "2026-03-09 8:5". */
  readonly date: string
  /** In L/min. */
  readonly value: number
  /** Of the one that this corrects, or 0. */
  readonly id: number
  /** 1 if it was measured. */
  readonly is_auto: 0 | 1
}

/** Whoever sends one tells what became of it: when only the answer was lost, it's saved all the same. */
export const postPeakFlow = (body: JsonObject) =>
  apiPost('dudiraz/asthma-diary/savevitalsigns', body, { isQuiet: true })

/** A peak flow was saved, maybe from a page that has closed meanwhile: whatever shows them loads them again. */
export class PeakFlowSavedEvent {}

/** One that has waited on the phone: maybe only the answer to its first try was lost. */
export async function postKeptPeakFlow(body: JsonObject): Promise<ApiResult> {
  const peakFlow = body as PeakFlowBody
  const day = await fetchDay(peakFlow)
  const answer = !day.ok || findIn(day, peakFlow) ? day : await postPeakFlow(body)
  if (answer.ok) fireEvent(new PeakFlowSavedEvent())
  return answer
}

const KeptPeakFlow = record({
  id: looseInteger.or(0),
  value: looseNumber,
  measurement_time: textForm.or(''),
})

/** How many minutes of the day had passed then. */
export function minuteOf(time: string): number {
  const [, hour, minute] = /(\d+):(\d+)/.exec(time) ?? []
  return 60 * Number(hour) + Number(minute)
}

/** The id under which the diary has this peak flow already, besides those that are known. */
export const findPeakFlow = async (peakFlow: PeakFlowBody, known?: readonly number[]) =>
  findIn(await fetchDay(peakFlow), peakFlow, known)

/** In milliseconds: where the line is dead, the patient is to learn soon that nothing was saved. */
const PATIENCE = 5000

/** The same right after an answer was lost. There's none where nobody can tell soon. */
export const findArrived = (peakFlow: PeakFlowBody, known?: readonly number[]) =>
  fetchDay(peakFlow, AbortSignal.timeout(PATIENCE))
    .then((day) => findIn(day, peakFlow, known))
    .catch(() => undefined)

const fetchDay = ({ jzrid, date }: PeakFlowBody, signal?: AbortSignal) =>
  apiGet('dudiraz/asthma-diary/getpeflist', { jzrid, date: dateOf(date) }, { isQuiet: true, signal })

/** A correction is found under its own id, and only while nobody has changed it again. */
function findIn(day: ApiResult, { id, date, value }: PeakFlowBody, known: readonly number[] = []) {
  const found = recordsOf(day, KeptPeakFlow).find(
    (one) =>
      (id ? one.id === id : !known.includes(one.id)) &&
      minuteOf(one.measurement_time) === minuteOf(date) &&
      // The back end may round it.
      Math.abs((one.value ?? 0) - value) < 1,
  )
  return found?.id
}
