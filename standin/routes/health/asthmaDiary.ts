/*
 * Answers requests about one person's asthma diary, by day and by month. Handlers look up the
 * person first, then take a DiaryDay from diaryDay or a month of them from daysKept. The two save
 * handlers change that day in place, and this is how later reads and trends see what was saved.
 * zoneOf rates a peak flow, and its zone decides both the colours and the text that warning
 * returns.
 */
import { dateOf } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { type Fields, text, wholeNumber } from '../../fields'
import { actionPlanOf, newActionPlanId } from '../../health/actionPlans'
import {
  type DiaryDay,
  daysKept,
  diaryDay,
  expectedPef,
  NO_SYMPTOM,
  symptomGroups,
  symptoms,
  zoneOf,
} from '../../health/asthmaDiary'
import { personOf } from '../../health/reports'
import { fail, ok } from '../../reply'
import type { Person } from '../../state'

/** The asthma diary: peak flows, symptoms, and what stands around them. */
export function asthmaDiaryRoutes(api: Api): void {
  const { state } = api

  // An unknown person gets an empty object here, not a failure. The plan's id goes out even on a
  // day without readings.
  api.get('dudiraz/asthma-diary/getindexnumerical', ({ data }) => {
    const person = personOf(state, data.jzrid)
    if (!person) return ok({})
    return ok({
      alert_plan_id: newActionPlanId(person),
      ...indicesOf(person, diaryDay(person, text(data.date))),
    })
  })

  api.get('dudiraz/asthma-diary/getpeflist', ({ data }) => {
    const person = personOf(state, data.jzrid)
    if (!person) return ok({ data: [] })
    const { peakFlows } = diaryDay(person, text(data.date))
    // The colour is worked out at each read and is not stored with the reading, so it follows what
    // zoneOf says of the person now.
    return ok({
      data: peakFlows.map((peakFlow) => ({ ...peakFlow, pef_color: zoneOf(peakFlow.value, person) })),
    })
  })

  api.post('dudiraz/asthma-diary/savevitalsigns', ({ data }) => {
    const person = personOf(state, data.jzrid)
    // Hour and minute may have one digit, and whatever follows the minute is ignored. Without a
    // match both stay undefined, which the next line refuses.
    const [, hour, minute] = /^\d{4}-\d\d-\d\d (\d+):(\d+)/.exec(text(data.date)) ?? []
    if (!person || !hour || !minute) return fail('测量时间格式错误')
    const day = diaryDay(person, dateOf(text(data.date)))
    // A reading sent with a known id replaces the old one and keeps its id. The comparison is
    // strict, so the id has to arrive as a number. An id that is not found leads to a new reading
    // with a new id.
    const known = day.peakFlows.find(({ id }) => id === data.id)
    const peakFlow = {
      id: known?.id ?? state.nextId(),
      value: Math.round(Number(data.value)),
      measurement_time: `${hour.padStart(2, '0')}:${minute.padStart(2, '0')}`,
      is_auto: wholeNumber(data.is_auto),
    }
    // Sorting as text gives the order of time only because both parts are padded: "08:05" comes
    // before "10:00", while "8:5" would come after it.
    day.peakFlows = [...day.peakFlows.filter((other) => other !== known), peakFlow].sort((a, b) =>
      a.measurement_time.localeCompare(b.measurement_time),
    )
    return ok(warning(person, zoneOf(peakFlow.value, person)))
  })

  api.get('dudiraz/asthma-diary/getsymptomdata', ({ data }) => {
    const person = personOf(state, data.jzrid)
    return ok(person ? symptomsOf(diaryDay(person, text(data.date))) : { data: [], is_record: 0 })
  })

  api.post('dudiraz/asthma-diary/savesymptomdata', ({ data }) => {
    const person = personOf(state, data.jzrid)
    if (!person) return fail('未找到该联系人')
    const day = diaryDay(person, text(data.date))
    const id = wholeNumber(data.symptom_id)
    // Saving works as a switch: delete answers true if the symptom was set, so sending the same id
    // twice leaves it unset. Only the first of the two counts as new.
    const isNew = !day.symptoms.delete(id)
    // Who is well has no symptoms, and the other way round.
    if (isNew && id === NO_SYMPTOM) day.symptoms.clear()
    // A new symptom drives out NO_SYMPTOM. If the new one is NO_SYMPTOM itself, this removes
    // nothing, and the next line adds it, so adding has to come last.
    if (isNew) day.symptoms.delete(NO_SYMPTOM)
    if (isNew) day.symptoms.add(id)
    // Symptoms in a group of symptomtype 4 raise the red warning, but only when they are being
    // set. Taking one back counts as green, which has an empty alert text.
    const isAlarming = symptomGroups.some(
      ({ symptomtype, symptoms }) => symptomtype === 4 && symptoms.some((symptom) => symptom.id === id),
    )
    return ok({ ...symptomsOf(day), ...warning(person, isNew && isAlarming ? 'red' : 'green') })
  })

  // Null goes out for a person without asthma and for an unknown one.
  api.get('dudiraz/asthma-diary/getdoctorinfo', ({ data }) =>
    ok(personOf(state, data.jzrid)?.asthma ? doctor : null),
  )

  api.get('dudiraz/medication/missionVideoList', () => ok({ data: lessons }))

  // Only a fun of exactly 1 is remembered, in the user's profile. Other values are acknowledged
  // and change nothing.
  api.post('appcommon/clause/agree', ({ data, user }) => {
    if (data.fun === 1) user.profile.asthma_diary_agree = 1
    return ok()
  })

  api.get('dudiraz/asthma-diary/peftrend', ({ data }) => {
    const person = personOf(state, data.jzrid)
    if (!person) return ok({ data: [] })
    return ok({
      data: daysKept(person, text(data.date)).map(({ date, peakFlows, isMedicated }) => {
        // Compares as text, and < binds tighter than ===. "11:59" is below "12" and counts as
        // morning; "12:00" is longer than "12", so it is not below it and counts as afternoon. The
        // 0 stands in the list because Math.max of nothing would be -Infinity; half a day without
        // readings therefore shows 0.
        const highest = (isMorning: boolean) =>
          Math.max(
            0,
            ...peakFlows.filter((one) => one.measurement_time < '12' === isMorning).map(({ value }) => value),
          )
        return { ...dayOfMonth(date, isMedicated), morning_max: highest(true), after_max: highest(false) }
      }),
    })
  })

  api.get('dudiraz/asthma-diary/symptomstrend', ({ data }) => {
    const person = personOf(state, data.jzrid)
    if (!person) return ok({ data: [] })
    // Symptoms without a trend_type are left out. The others appear for each day, selected or not,
    // so every day has the same rows.
    return ok({
      data: daysKept(person, text(data.date)).map((day) => ({
        ...dayOfMonth(day.date, day.isMedicated),
        data: symptoms
          .filter(({ trend_type }) => trend_type)
          .map(({ id, name, trend_type }) => ({ name, trend_type, selected: day.symptoms.has(id) ? 1 : 0 })),
      })),
    })
  })
}

/**
 * Takes the day from the end of the date: "2026-03-09" gives 9. Flags go out as 1 and 0, not as
 * booleans.
 */
const dayOfMonth = (date: string, isMedicated: boolean) => ({
  day: Number(date.slice(-2)),
  is_drug: isMedicated ? 1 : 0,
})

/**
 * Sets the readings of one day beside the best of its month and the expected value.
 */
function indicesOf(person: Person, { date, peakFlows }: DiaryDay): Fields {
  const pef_expect = expectedPef(person)
  // The first seven characters of the date name the month: "2026-03-12" gives "2026-03".
  const best = Math.max(
    ...daysKept(person, date.slice(0, 'yyyy-MM'.length)).flatMap((day) =>
      day.peakFlows.map(({ value }) => value),
    ),
  )
  const values = peakFlows.map(({ value }) => value)
  // A day without readings has only the expected value. Returning here keeps out the infinities
  // that Math.min and Math.max give for empty lists.
  if (!values.length) return { pef_expect }
  const [lowest, highest] = [Math.min(...values), Math.max(...values)]
  // The spread as a percentage of the mean of the lowest and the highest. With 300 and 400 it is
  // 200 * 100 / 700, shown as 28.6% and red, being above 20. A single reading gives 0.0% and
  // black.
  const variability = (200 * (highest - lowest)) / (highest + lowest)
  return {
    pef_best: best,
    pef_best_color: zoneOf(best, person),
    pef_bad: lowest,
    pef_bad_color: zoneOf(lowest, person),
    pef_mutation_rate: `${variability.toFixed(1)}%`,
    pef_mutation_rate_color: variability > 20 ? 'red' : 'black',
    pef_expect,
  }
}

/**
 * Lists every symptom of every group and marks those set on this day. is_record is 1 even if only
 * NO_SYMPTOM was saved, which tells a day without symptoms from a day on which nothing was
 * entered.
 */
const symptomsOf = (day: DiaryDay) => ({
  data: symptomGroups.map(({ name, symptomtype, symptoms }) => ({
    name,
    symptomtype,
    symptomtype_join: symptoms.map((symptom) => ({
      id: symptom.id,
      name: symptom.name,
      symptomtype,
      select: day.symptoms.has(symptom.id) ? 1 : 0,
    })),
  })),
  is_record: day.symptoms.size ? 1 : 0,
})

/** What to take at once, as the action plan says. */
function warning(person: Person, zone: 'green' | 'yellow' | 'red') {
  // There may be no action plan. The warning text still goes out then, with alert_drug undefined.
  const plan = actionPlanOf(person)?.drup_plan
  if (zone === 'green') return { alert_text: '' }
  if (zone === 'yellow')
    return { alert_text: '您有哮喘加重的先兆，请按行动计划用药。', alert_drug: plan?.foreboding_medications }
  return {
    alert_text: '您的哮喘可能正在急性加重，请立即用药。症状没有缓解时请尽快就医。',
    alert_drug: plan?.acute_medications,
  }
}

const doctor = {
  thumb: '/img/images/headers/zhou.png',
  nickname: '周敏',
  rank: '主任医师',
  hospital: '江城市第一医院',
  department: '呼吸与危重症医学科',
}

const lessons = [
  {
    cover_img: 'images/lessons/认识哮喘.png',
    title: '认识哮喘：为什么要坚持用药',
    url: '/img/films/breathing.mp4',
    fulltext:
      '哮喘是气道的慢性炎症。没有症状时，炎症也还在。\n规律使用控制药物，能减少发作，也能让您像平常一样运动和睡眠。',
  },
  {
    cover_img: 'images/lessons/峰流速.png',
    title: '每天两次峰流速，早知道加重的先兆',
    url: '/img/films/breathing.mp4',
    fulltext: '早晚各测一次，每次吹三口，记录最高的一次。\n数值低于个人最佳值的八成时，请查看您的行动计划。',
  },
]
