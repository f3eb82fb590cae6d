/*
 * Pins down the rules for the cards, targets and day strip of a plan. Records and days are read
 * from raw data as the server would send it, so the tests cover the readers along with the rules.
 */
import { expect, test } from 'vitest'
import { ApiResult } from '../../api'
import { readPlanWeek } from './PlanDay'
import { PlanRecord } from './PlanRecord'
import { checkInTime, dayLabel, planProgressText, targetValues } from './planRules'

/**
 * Has a reminder time as well as counts, so that each row shows which of them the type of the task
 * picks.
 */
const counted = { plan_complete_num: 1, plan_should_num: 3, daily_reminder_time: '08:30' }

// Types 2 and 3 show the time, or nothing without one. Type 4 shows the record's own target, 7000
// rather than the 4000 of its setting. The others show counts. An empty array in place of params
// reads as no params.
test.each([
  [{ plan_type: 2, params: { unit: '次' } }, counted, '08:30'],
  [{ plan_type: 3 }, {}, ''],
  [{ plan_type: 4, params: { unit: '分钟' } }, { ...counted, params: { target: '30' } }, '30分钟'],
  [{ plan_type: 4, params: { unit: '步', target: 4000 } }, { params: { target: 7000 } }, '7000步'],
  [{ plan_type: 9, params: [] }, { ...counted, params: [] }, '1/3'],
  [{ plan_type: 9, params: { unit: '次' } }, counted, '1/3次'],
  [undefined, counted, '1/3'],
])('the card of %j says how far it is: %j is "%s"', (setting, record, text) => {
  expect(planProgressText(PlanRecord.fromJson({ ...record, setting }))).toBe(text)
})

// Below 1000 the steps are ones, even if the range passes 1000. From 2000 to 4000 the count is
// floor(4.001 - 2) + 1 = 3, beginning at 1000. From 5 to 1 it would be -3, which is raised to 0.
test.each([
  [1, 4, [1, 2, 3, 4]],
  [999, 1001, [999, 1000, 1001]],
  [1000, 3000, [1000, 2000, 3000]],
  [2000, 4000, [1000, 2000, 3000]],
  [5, 1, []],
])('from %i to %i these targets are offered: %j', (min, max, values) => {
  expect(targetValues(min, max)).toEqual(values)
})

// Times without a zone are read as local time, so the results hold wherever the tests run. The
// rows cross the end of a month and of a year.
test.each([
  ['2026-03-31', '2026-04-01T00:00', 'late'],
  ['2026-03-01', '2026-04-01T12:00', undefined],
  ['2025-12-31', '2026-01-01T23:59', 'late'],
  ['2026-04-01', '2026-04-01T23:59', 'inTime'],
  ['2026-04-02', '2026-04-01T23:59', undefined],
])('the tasks of %s are checked in at %s: %s', (day, now, time) => {
  expect(checkInTime(day, new Date(now))).toBe(time)
})

// The 1st of March shares its day number with today, yet must not be labelled 今日. Being past and
// not rewarded, it says 未领取 until it is selected, and then its own text.
test('the strip spans two months and tells days apart by their whole date', () => {
  const day = (plan_date_date: string, is_now: number, is_rewards = 0) => ({
    plan_date_date,
    is_now,
    is_rewards,
    day_text: `text of ${plan_date_date}`,
  })
  const data = [day('2026-03-01', 0), day('2026-03-31', 0, 1), day('2026-04-01', 1), day('2026-04-02', 0)]
  const { days, threshold } = readPlanWeek(new ApiResult({ code: 1, data: { data, finished: 80 } }))
  expect(threshold).toBe(80)
  const labels = (selected: string) => days.map((day) => dayLabel(day, selected, '2026-04-01'))
  const texts = data.map(({ day_text }) => day_text)
  expect(labels('2026-04-01')).toEqual(['未领取', texts[1], '今日', texts[3]])
  expect(labels('2026-03-01')).toEqual([texts[0], texts[1], '今日', texts[3]])
})
