/*
 * Serves an asthma action plan with the doses taken on a day, and takes in doses, photos of
 * prescriptions and an emergency contact. Doses and photos are held in memory, while a saved dose
 * also marks its day in the person's diary. Reading the plan counts the stored doses afresh, so a
 * new one shows at the next request.
 */
import { dateOf, localTime } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { text, wholeNumber } from '../../fields'
import { actionPlanOf, noteSeen } from '../../health/actionPlans'
import { diaryDay } from '../../health/asthmaDiary'
import { personOf } from '../../health/reports'
import { fail, ok } from '../../reply'

interface Dose {
  personId: number
  /**
   * The date without the time, as requests look doses up by it.
   */
  day: string
  time: string
  medicationId: string
  /**
   * The place of the plan's zone counted from 1, or 4 for an exercise medication. It must agree
   * with the number worked out for the plan, or the dose is not counted there.
   */
  treatPlanType: number
}

/** The action plan of somebody with asthma, the doses taken of it, and the prescriptions that it comes from. */
export function actionPlanRoutes(api: Api): void {
  const { state } = api
  const doses: Dose[] = []
  const photos = new Map<number, { image: string; create_time: number }[]>()

  // The day is compared as text, so a date with a time behind it finds nothing.
  const dosesOn = (personId: unknown, day: unknown) =>
    doses.filter((dose) => dose.personId === wholeNumber(personId) && dose.day === text(day))

  api.get('dudiraz/asthma-diary/actionplaninfo', ({ data }) => {
    const person = personOf(state, data.jzrid)
    const plan = person && actionPlanOf(person)
    if (!plan) return ok()
    if (wholeNumber(data.plan_alert) === 1) noteSeen(person)
    const taken = dosesOn(data.jzrid, data.date)
    const counted = Object.entries(plan.drup_plan).map(([zone, medications], at) => [
      zone,
      medications.map((medication) => {
        // Medications of the first zone get 1 and those of the second 2, but one for exercise gets
        // 4 in whichever zone it stands.
        const type = medication.exercise_medication === '1' ? 4 : at + 1
        const id = text(medication.medication_id)
        // Matching the type as well keeps a medication apart that stands in several zones.
        const times = taken.filter((dose) => dose.treatPlanType === type && dose.medicationId === id).length
        // The count goes into a copy, so the plan's own medication stays as it was.
        return { ...medication, times }
      }),
    ])
    return ok({ ...plan, drup_plan: Object.fromEntries(counted) })
  })

  api.get('dudiraz/asthma-diary/getmedicationlist', ({ data }) =>
    ok({ data: dosesOn(data.jzrid, data.date).map(({ time }) => ({ medicine_time: time })) }),
  )

  api.post('dudiraz/asthma-diary/savemedication', ({ data }) => {
    const person = personOf(state, data.jzrid)
    const date = text(data.date)
    // The time may be left out, but not half given. The check comes before the diary is touched,
    // so a refused dose leaves no mark.
    if (!person || !/^\d{4}-\d\d-\d\d( \d\d:\d\d)?$/.test(date)) return fail('用药时间格式错误')
    diaryDay(person, dateOf(date)).isMedicated = true
    // From "2025-03-18 09:30" the day and "09:30" are kept. A bare date leaves an empty text, and
    // the present time without its seconds is used instead.
    doses.push({
      personId: person.id,
      day: dateOf(date),
      time:
        date.slice('yyyy-MM-dd '.length) || localTime(new Date()).slice('yyyy-MM-dd '.length, -':00'.length),
      medicationId: text(data.medication_id),
      treatPlanType: wholeNumber(data.treat_plan_type),
    })
    return ok()
  })

  api.get('dudiraz/asthma-diary/actionplanimage', ({ data }) =>
    ok({ data: photos.get(wholeNumber(data.jzrid)) ?? [] }),
  )

  api.post('dudiraz/asthma-diary/saveactionplanimages', ({ data }) => {
    const [personId, image] = [wholeNumber(data.jzrid), text(data.url)]
    // An image has to be among the stored files before a photo can refer to it.
    if (!state.files.has(image)) return fail('图片不存在')
    // In whole seconds, not the milliseconds of Date.now().
    const photo = { image, create_time: Math.floor(Date.now() / 1000) }
    // The newest photo goes to the front of a new list.
    photos.set(personId, [photo, ...(photos.get(personId) ?? [])])
    return ok()
  })

  api.post('veridaza/contact/emergencycontact', ({ data, user }) => {
    const person = personOf(state, data.id)
    // Covers an unknown person too, whose missing user_id equals no user's id.
    if (person?.user_id !== user.id) return fail('未找到该联系人')
    person.emergency_contact = text(data.emergency_tel)
    return ok()
  })
}
