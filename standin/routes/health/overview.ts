/*
 * Answers the two requests behind a person's breathing dashboard, working the figures out anew
 * from the reports each time. One handler joins the latest test, assessed in `testSummary`, with
 * the counts of trainings and the time spent on therapies. The other cuts the reports into days
 * and lets `overTime` build one series for each entry of `indicators`. Reports are matched to days
 * by the local date with which their time starts. The weekly plan uses `testSummary` as well.
 */
import { isTraining, TrainModel } from '../../../src/measure/breath'
import { dateOf, localDate } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { dayBefore, lastDays } from '../../days'
import { text, wholeNumber } from '../../fields'
import { assess } from '../../health/assessment'
import { type BreathReport, figure, personOf, reportsOf, testsOf } from '../../health/reports'
import { fail, ok } from '../../reply'
import type { Person } from '../../state'
import { fightingValueOf } from '../games/games'

const seconds = (day: Date) => day.getTime() / 1000
/**
 * The date is formatted once, and the filter that is returned only compares the start of each
 * report's time with it.
 */
const onDay = (day: Date) => {
  const date = localDate(day)
  return ({ time }: BreathReport) => time.startsWith(date)
}

/** A person's breathing at a glance: the latest test, the trainings, and three indicators over time. */
export function overviewRoutes(api: Api): void {
  api.get('breath/dashborad/home-data', ({ data }) => {
    const person = personOf(api.state, data.member_id)
    if (!person) return fail('未找到该联系人')
    const reports = reportsOf(api.state, person)
    // Just the first test is shown. Without one, spreading undefined adds nothing, so `test_data`
    // is absent rather than null.
    const [test] = testsOf(reports)
    return ok({
      fighting_value: fightingValueOf(api.state, person.id),
      ...(test && { test_data: testSummary(test, person) }),
      train_data: {
        ...trainingSummary(reports.filter(({ model }) => isTraining(model))),
        rct_data: clearance(reports.filter(({ model }) => model === TrainModel.vibration)),
        note_data: { definition: glossary, disclaimer },
      },
    })
  })

  api.get('breath/dashborad/indicator-data', ({ data }) => {
    // An unknown range falls back to the last week.
    const [days, range] = ranges[text(data.time_range)] ?? ranges.week_latest
    const reports = reportsOf(api.state, personOf(api.state, data.member_id))
    return ok(indicators.map((indicator) => overTime(indicator, reports, days, range)))
  })
}

/** What is shown of somebody's latest test, wherever it is. */
export function testSummary(test: BreathReport[], person: Person) {
  const { scores, score, words, lungAge } = assess(test, person)
  return {
    group_key: text(test[0].body.group_key),
    create_time_title: test[0].time.slice(0, 16),
    lung_age: lungAge,
    score,
    text_result: words,
    user: { age: wholeNumber(person.age) },
    pie_data: scores,
  }
}

function trainingSummary(trainings: BreathReport[]) {
  // Several trainings of one day are a single day here, whereas `times` below counts each of them.
  const days = new Set(trainings.map(({ time }) => dateOf(time)))
  const trainedOn = (daysAgo: number) => days.has(localDate(dayBefore(daysAgo)))
  // Whoever hasn't trained yet today hasn't broken the row.
  const latest = trainedOn(0) ? 0 : 1
  // The row is walked back from today, or from yesterday while today is empty, to the first day
  // without a training. Trained yesterday and the day before, but not today: `latest` is 1, `end`
  // stops at 3 and the row is 2. Without a training both stay at 1, which gives 0.
  let end = latest
  while (trainedOn(end)) end++
  const times = (day: Date) => trainings.filter(onDay(day)).length
  return {
    total_days_all: days.size,
    continuous_days: end - latest,
    total_times_all: trainings.length,
    total_times_today: times(dayBefore(0)),
    total_times_yesterday: times(dayBefore(1)),
    bar_data: lastDays(7).map((day) => ({ value: times(day), date_ts: seconds(day) })),
  }
}

function clearance(therapies: BreathReport[]) {
  // Rounded after adding up, so two therapies of 0.4 give 1, not 0.
  const duration = (some: BreathReport[]) =>
    Math.round(some.reduce((sum, therapy) => sum + figure(therapy, 'total_time'), 0))
  return {
    duration_today_value: duration(therapies.filter(onDay(dayBefore(0)))),
    duration_all_value: duration(therapies),
  }
}

const ranges: Record<string, readonly [days: number, name: string]> = {
  week_latest: [7, '近1周'],
  month_latest: [30, '近1月'],
  month_three: [90, '近1季度'],
}

/**
 * `of` gets the reports of one day, already filtered. `isCount` decides only whether empty days
 * stay in the line, not how the average is made.
 */
interface Indicator {
  title: string
  unit: string
  /** Its value for what was measured on one day. */
  of: (reports: BreathReport[]) => number
  /** A day without anything counts as 0, too. */
  isCount?: boolean
}

/**
 * The 0 keeps a day without such a test from giving -Infinity. This has to stand above
 * `indicators`, which calls it while the module loads.
 */
const highestPressure = (trainModel: number) => (reports: BreathReport[]) =>
  Math.max(0, ...reports.filter(({ model }) => model === trainModel).map((report) => figure(report, 'PkSIn')))

/**
 * The answer keeps this order, and a test reads the second one by its position.
 */
const indicators: Indicator[] = [
  { title: '最大吸气压', unit: 'cmH2O', of: highestPressure(TrainModel.inhaleTest) },
  { title: '最大呼气压', unit: 'cmH2O', of: highestPressure(TrainModel.exhaleTest) },
  {
    title: '训练次数',
    unit: '次',
    of: (reports) => reports.filter(({ model }) => isTraining(model)).length,
    isCount: true,
  },
]

/** One value a day. The average is that of the days on which there was something. */
function overTime(
  { title, unit, of, isCount }: Indicator,
  reports: BreathReport[],
  days: number,
  range: string,
) {
  const points = lastDays(days).map((day) => ({
    date_ts: seconds(day),
    value: Math.round(10 * of(reports.filter(onDay(day)))) / 10,
  }))
  // Days of 0 drop out before the latest value and the average are taken. From 0, 80, 0, 95 come a
  // latest of 95, an average of 87.5 and a ceiling of 100. The last value is the latest only as
  // long as `lastDays` runs from old to new. If nothing is left, dividing by 1 gives 0 instead of
  // NaN.
  const values = points.map(({ value }) => value).filter(Boolean)
  return {
    title_indicator: title,
    unit,
    value_latest: values.at(-1) ?? 0,
    value_average: values.reduce((sum, value) => sum + value, 0) / (values.length || 1),
    title_latest: '最近一次',
    title_average: `${range}平均`,
    ceiling: 10 * Math.ceil(Math.max(0, ...values) / 10),
    line_data: isCount ? points : points.filter(({ value }) => value),
  }
}

const glossary = [
  ['功力', '根据测试和训练算出的综合数值，坚持训练就会增长。'],
  ['肺年龄', '与您的第一秒呼气量相当的健康人的年龄。'],
  ['最大吸气压', '用力吸气时产生的最大压力，反映吸气肌的力量。'],
  ['最大呼气压', '用力呼气时产生的最大压力，反映呼气肌的力量。'],
  ['气道廓清', '通过振动正压帮助松动和排出痰液。'],
].map(([title, description]) => ({ title, description }))

const disclaimer = '以上数据仅供参考，不能代替医生的诊断。如有不适，请及时就医。'
