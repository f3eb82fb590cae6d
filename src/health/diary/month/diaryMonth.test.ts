/*
 * Checks the pure calculations behind the monthly report: reading the back end's loosely typed
 * days, placing peaks at their day, the chart's bounds, the symptom rows and the heights of the
 * printed values. No page or server is involved; raw objects go through `fromJson` and the results
 * are compared.
 */
import { expect, test } from 'vitest'
import { PefDailyPeak, peaksByDay, pefBounds, SymptomDayEntry, symptomRows } from './diaryMonth'
import { placeValues } from './PefChartBlock'

/**
 * The values are left unknown on purpose, so that tests can pass text or other odd input through
 * `fromJson`.
 */
const peak = (day: number, morning_max: unknown, after_max: unknown = 0) =>
  PefDailyPeak.fromJson({ day, morning_max, after_max })

test('only the number 1 means that medication was taken, and what is no number counts as none', () => {
  const medicated = [1, 2, '1', true, null].map((is_drug) => PefDailyPeak.fromJson({ is_drug }).isDrug)
  expect(medicated).toEqual([true, false, false, false, false])
  expect(peak(3, '320.5', 'high')).toEqual({ day: 3, morningMax: 320.5, eveningMax: 0, isDrug: false })
})

// With 400 expected the axis ends at 500, and peaks up to that leave it alone; 560 raises it,
// while the zone limits stay at 320 and 200. With 0 expected, only the highest peak sets the axis.
test.each([
  [400, [], { axisTop: 500, yellowTop: 320, redTop: 200 }],
  [400, [peak(1, 450), peak(2, 0, 500)], { axisTop: 500, yellowTop: 320, redTop: 200 }],
  [400, [peak(1, 450), peak(2, 0, 560)], { axisTop: 560, yellowTop: 320, redTop: 200 }],
  [0, [peak(1, 450)], { axisTop: 450, yellowTop: 0, redTop: 0 }],
])('where %d is expected, the chart of %j ends at %j', (expectedPef, peaks, bounds) => {
  expect(pefBounds(expectedPef, peaks)).toEqual(bounds)
})

test('peak flows stand at their day, and in their order where they name none', () => {
  // Each morning value is the entry's position plus 1, so the result tells which entry landed on
  // which of the 4 days.
  const mornings = (days: number[]) =>
    peaksByDay(
      days.map((day, at) => peak(day, at + 1)),
      4,
    ).map((day) => day?.morningMax)
  expect(mornings([1, 3, 4])).toEqual([1, undefined, 2, 3])
  // Day 0 names no day, so the entries fill days 1 and 2 in turn.
  expect(mornings([0, 0])).toEqual([1, 2, undefined, undefined])
  // Day 31 lies outside a month of 4 days and is dropped.
  expect(mornings([3, 31])).toEqual([undefined, undefined, 1, undefined])
})

test('a symptom has its line, however many others a day has, and its colour by its type', () => {
  const cough = { name: '咳嗽', selected: 1, trend_type: 7 }
  const attack = { name: '急性发作', selected: 1, trend_type: 5 }
  // Data that is no list counts as no symptoms and a null entry is skipped, yet a symptom without
  // a name still gets its mark, in the line of its type.
  const days = [
    { day: 1, is_drug: 1, data: [cough] },
    { day: 2, is_drug: 0, data: 'none' },
    { day: 3, is_drug: 0, data: [null, { ...attack, name: null }] },
    { day: 4, is_drug: 1, data: [{ ...cough, selected: 0 }, attack] },
  ].map(SymptomDayEntry.fromJson)
  expect(symptomRows(days)).toEqual([
    { title: '用药', marks: ['#61dde4', null, null, '#61dde4'] },
    { title: '咳嗽', marks: ['#03bc5b', null, null, null] },
    { title: '急性发作', marks: [null, null, '#f15353', '#f15353'] },
  ])
  // The medication line is there even without days.
  expect(symptomRows([])).toEqual([{ title: '用药', marks: [] }])

  // The attack comes second on one day and first on the next, so rows can't be matched by
  // position.
  const inOtherOrder = [[cough, attack], [attack]].map((data) => SymptomDayEntry.fromJson({ data }))
  expect(symptomRows(inOtherOrder).slice(1)).toEqual([
    { title: '咳嗽', marks: ['#03bc5b', null] },
    { title: '急性发作', marks: ['#f15353', '#f15353'] },
  ])
})

test.each([
  ['all alike', [100, 100, 100, 100]],
  ['at the very top', [64, 64, 64, 64]],
  ['slowly rising', [110, 108, 106, 104]],
  ['higher in the evening', [110, 103, 110, 103]],
  ['higher in the morning', [90, 112, 90, 112]],
])('no value runs into its neighbour or out of the chart: %s', (_, heights) => {
  // A smaller y lies higher in the chart, so the peak flow is made to fall as y grows. Four points
  // at 64 come out at 76, 88, 76, 88: above would leave the chart, and each value avoids the one
  // before.
  const places = placeValues(heights.map((y) => ({ pef: 1000 - y, y })))
  // 64 is the top edge of the peak flow area, two rows of 32.
  expect(Math.min(...places)).toBeGreaterThan(64)
  for (const [at, place] of places.slice(1).entries()) {
    // `places` is cut by one for the loop, so `places[at]` is the neighbour before `place`.
    expect(Math.abs(place - places[at]!)).toBeGreaterThanOrEqual(12)
  }
})
