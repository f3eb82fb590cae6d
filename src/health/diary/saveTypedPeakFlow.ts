import { SureSender } from '../../api'
import { dateOf } from '../../platform/dates'
import { findPeakFlow, minuteOf, type PeakFlowBody, postPeakFlow } from '../../store'

interface TypedPeakFlow {
  readonly body: PeakFlowBody
  /** The ids of those that the patient saw. */
  readonly seen: readonly number[]
}

/** Whoever doesn't see what they have typed types it again, with a time that is somewhat later. */
const MINUTES = 10

/** Also for the next page, if the answer was lost and this one closes. */
const sender = new SureSender<TypedPeakFlow>(async ({ sent }, next) => {
  if (!isSame(sent.body, next.body)) return undefined
  const id = await findPeakFlow(sent.body, sent.seen)
  if (!id || next.seen.includes(id)) return undefined
  // The answer, which can bring a warning, comes with a correction as well.
  return postPeakFlow({ ...next.body, id })
})

const isSame = (one: PeakFlowBody, next: PeakFlowBody) =>
  one.jzrid === next.jzrid &&
  one.value === next.value &&
  dateOf(one.date) === dateOf(next.date) &&
  Math.abs(minuteOf(one.date) - minuteOf(next.date)) <= MINUTES

/** Saves a new peak flow, or other values of a known one. */
export const saveTypedPeakFlow = (typed: TypedPeakFlow) =>
  typed.body.id ? postPeakFlow(typed.body) : sender.send(typed, ({ body }) => postPeakFlow(body))
