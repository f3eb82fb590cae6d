import { ApiResult, apiGet, apiPost, LOCAL_FAILURE, recordsOf, SureSender } from '../../../api'
import { currentPatient } from '../../../app/measuredPersons'
import { dateOf } from '../../../platform/dates'
import { fireEvent } from '../../../ui/events'
import { showToast } from '../../../ui/overlays/toast'
import { MedicationTime } from '../dayRecords'
import { fetchActionPlan } from '../fetchActionPlan'
import type { Dose } from '../records'
import { timesTaken } from './zones'

/** A dose was recorded, maybe for a page that has closed meanwhile: whatever shows doses loads them again. */
export class MedicationTakenEvent {}

/**
 * Records that medicine was taken, by itself or as a dose of an action plan. `seen` is how many of them the patient sees
 * recorded on that day. Answers whether that worked; why not, the user is told. It's recorded even when the page closes
 * meanwhile.
 */
export async function saveMedicationTaken(date: string, seen: number, dose?: Dose): Promise<boolean> {
  const personId = currentPatient()?.id ?? 0
  const day = dateOf(date)
  const body = {
    jzrid: personId,
    date,
    medication_id: dose?.medicationId ?? '0',
    treat_plan_id: dose?.planId ?? 0,
    treat_plan_type: dose?.treatPlanType ?? 0,
  }
  const key = JSON.stringify({ ...body, date: day })
  const sender = doseSenders.get(key) ?? new DoseSender(() => countDoses(personId, day, dose))
  doseSenders.set(key, sender)
  const result = await sender.send(body, seen)
  // Maybe only the answer was lost.
  if (result.ok || result.code === LOCAL_FAILURE) fireEvent(new MedicationTakenEvent())
  if (result === recordedBefore) showToast('上次用药已记录，如果再次用药请重新点击', true)
  else if (!result.ok) showToast(result.errorMsg || '出错了')
  return result.ok && result !== recordedBefore
}

/** By person, day and medicine, for all pages: what became of a dose can stay unknown for longer than one of them is open. */
const doseSenders = new Map<string, DoseSender>()

const recordedBefore = new ApiResult({ code: 1 })

/**
 * Records doses of one medicine on one day. One is like the other, so only their number tells whether one has arrived whose
 * answer was lost. As long as the patient can't see that, their next tap means the same dose.
 */
class DoseSender {
  /** So many there are at least, whatever the page shows. */
  private recorded = 0
  private readonly sender = new SureSender<{ before: number }>(async ({ sent: { before } }) => {
    if (this.recorded > before) return undefined
    return (await this.count()) > before ? recordedBefore : undefined
  })

  constructor(private readonly count: () => Promise<number>) {}

  async send(body: object, seen: number): Promise<ApiResult> {
    this.recorded = Math.max(this.recorded, seen)
    const result = await this.sender.send({ before: this.recorded }, () =>
      apiPost('dudiraz/asthma-diary/savemedication', body),
    )
    if (result.ok) this.recorded += 1
    return result
  }
}

async function countDoses(personId: number, day: string, dose?: Dose): Promise<number> {
  if (dose) return timesTaken(await fetchActionPlan(personId, day), dose)
  const query = { jzrid: personId, date: day }
  return recordsOf(await apiGet('dudiraz/asthma-diary/getmedicationlist', query), MedicationTime).length
}
