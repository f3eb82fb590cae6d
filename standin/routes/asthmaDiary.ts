import { measuredPerson, predictedPef } from '../../src/measure/breath'
import { dateText, localDate } from '../../src/platform/dates'
import type { Api } from '../api'
import { text } from '../fields'
import { ok } from '../reply'
import { personOf } from '../reports'

/** The asthma diary. Nobody keeps it every day. */
export function asthmaDiaryRoutes(api: Api): void {
  api.get('dudiraz/asthma-diary/peftrend', ({ data }) => {
    const person = measuredPerson(personOf(api.state, data.jzrid))
    if (!person) return ok({ data: [] })
    return ok({
      data: daysKept(text(data.date)).map(({ day, is_drug, state }) => {
        const morning = predictedPef(person) * (0.92 - 0.12 * state)
        return { day, is_drug, morning_max: Math.round(morning), after_max: Math.round(1.06 * morning) }
      }),
    })
  })

  api.get('dudiraz/asthma-diary/symptomstrend', ({ data }) => {
    if (!personOf(api.state, data.jzrid)) return ok({ data: [] })
    return ok({
      data: daysKept(text(data.date)).map(({ day, is_drug, state }) => ({
        day,
        is_drug,
        data: symptoms.map(([name, trend_type, least, most]) => ({
          name,
          trend_type,
          selected: state >= least && state <= most ? 1 : 0,
        })),
      })),
    })
  })
}

/** Each with the colour it's marked in, and how bad a day must be and may be for it. */
const symptoms = [
  ['无症状', 1, 0, 0.9],
  ['咳嗽', 2, 1, 5],
  ['胸闷', 3, 1.6, 5],
  ['夜间憋醒', 4, 2.4, 5],
  ['急性发作', 5, 3.2, 5],
] as const

/** The days of a month up to today that were written down, and how bad each was, from 0 to 4. */
function daysKept(month: string) {
  const today = localDate()
  const [year, number] = month.split('-').map(Number)
  const length = new Date(year, number, 0).getDate() || 0
  return Array.from({ length }, (_, index) => index + 1)
    .filter((day) => day % 9 !== 5 && dateText([year, number, day]) <= today)
    .map((day) => {
      // A cold around the middle of the month.
      const state = Math.max(0, 4 - Math.abs(day - 16) / 1.5) + (day % 4 === 0 ? 0.6 : 0)
      return { day, state, is_drug: state > 0.5 || day % 3 === 0 ? 1 : 0 }
    })
}
