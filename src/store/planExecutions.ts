import {
  type ApiResult,
  apiGet,
  apiPost,
  asObject,
  type JsonObject,
  LOCAL_FAILURE,
  type LostTry,
  objectsIn,
  SureSender,
} from '../api'
import { toInteger, toNumber } from '../api/read'
import type { RequestOptions } from '../api/request'
import { localDate } from '../platform/dates'
import { readStoredList, writeStoredList } from '../platform/stored'
import { fireEvent } from '../ui/events'

/** What is prescribed for today, and how much of it is done. */
export const fetchPrescribedDay = (patientId: unknown, options?: RequestOptions) =>
  apiGet('partner/prescribe-health/daily-plan-list', { jzrid: patientId }, options)

/** What was done of a plan. */
const postPlanExecutionData = (body: JsonObject) => apiPost('partner/prescribe/addplanexecutiondata', body)

/** The day's tasks as they came, of its prescription and of its treatment; nothing where there is neither. */
export function tasksOfDay(prescribedDay: unknown): JsonObject[] | undefined {
  const { tasks, treatPlan } = asObject(prescribedDay) ?? {}
  const plans = [tasks, treatPlan].flatMap((plan) => objectsIn(asObject(plan)?.list).slice(0, 1))
  return plans.length > 0 ? plans.flatMap((plan) => objectsIn(plan.tasks)) : undefined
}

/** How much of a task is done today, in percent. Of one that isn't among the day's nobody knows. */
function percentDone(prescribedDay: unknown, contentId: number): number {
  const configs = tasksOfDay(prescribedDay)?.map(({ planConfig }) => asObject(planConfig))
  const config = configs?.find((each) => toInteger(each?.id) === contentId)
  if (!config) return Number.NaN
  const today = asObject(asObject(asObject(prescribedDay)?.completeCondition)?.today)
  return toNumber(today?.[String(config.key)]) ?? 0
}

/** A task, and how much of it was done just before more of it was reported. */
interface Before {
  readonly contentId: number
  readonly percent: number
}

/** Today's reports that got no answer yet: the id of each, the moment of its last try, and the two figures of `Before`. */
const TRIES = 'plan_tries'

const isOfToday = (moment: number) => localDate(new Date(moment)) === localDate()

function lastTryOf(id: string): { lost?: LostTry<Before> } {
  const tries = () => readStoredList(TRIES).map((line) => line.split(' '))
  return {
    get lost() {
      const found = tries().find(([of]) => of === id)
      if (!found) return undefined
      const [since, contentId, percent] = found.slice(1).map(Number) as [number, number, number]
      return { since, sent: { contentId, percent } }
    },
    set lost(lost) {
      const others = tries().filter(([of, since]) => of !== id && isOfToday(Number(since)))
      const all = lost ? [...others, [id, lost.since, lost.sent.contentId, lost.sent.percent]] : others
      writeStoredList(
        TRIES,
        all.map((each) => each.join(' ')),
      )
    },
  }
}

/** Whether a plan has counted what was reported though no answer has said so: by now more of the task is done. */
export function isCounted(id: string, prescribedDay: unknown): boolean {
  const { lost } = lastTryOf(id)
  return (
    !!lost && isOfToday(lost.since) && percentDone(prescribedDay, lost.sent.contentId) > lost.sent.percent
  )
}

/** A plan has heard of something that was done. What was loaded of it before is out of date. */
export class PlanExecutionUploadedEvent {}

/** Tells a plan what was done of it, once: where the answer to an earlier try was lost, the plan may know already. */
export async function sendPlanExecution(body: JsonObject, id: string): Promise<ApiResult> {
  const prescribedDay = await fetchPrescribedDay(body.jzrid)
  // Sent now, nobody could tell later whether it has arrived; and once the session is over, nothing arrives.
  if (prescribedDay.code === LOCAL_FAILURE || prescribedDay.code === 401) return prescribedDay
  const contentId = toInteger(body.plan_content_id) ?? 0
  const before = { contentId, percent: percentDone(prescribedDay.data, contentId) }
  const sender = new SureSender(async () => isCounted(id, prescribedDay.data), lastTryOf(id))
  const reply = await sender.send(before, () => postPlanExecutionData(body))
  if (reply.ok) fireEvent(new PlanExecutionUploadedEvent())
  return reply
}
