/*
 * Checks the way from the flows of a breath to flags, grades, the quality word and its wording.
 * Single breaths are built from made-up flow series; whole tests mostly get their figures set by
 * hand, so that one difference at a time decides the grade. The last cases run everything
 * together, from samples to the stored figures. The chosen language is shared by all tests and is
 * put back to Chinese after each one.
 */
import { afterEach, describe, expect, test } from 'vitest'
import { chooseTexts } from '../../platform/texts'
import type { BreathWaveProcessor } from './BreathWaveProcessor'
import { isBeyondLimits } from './breathLimits'
import { checkBreathQuality, evaluateBreathQuality, hasCoughOrPause } from './breathQuality'
import { TrainModel } from './codes'
import { DeviceBreathResult } from './DeviceBreathResult'
import { expiratoryGradeText, qcResultSpans, trialQcMessage } from './qualityTexts'
import { summarizeBreathResult } from './summary'
import { breathOf, exhalation, rise, steady } from './testBreaths'
import { gradeLungTest } from './testQuality'

const { inhaleTest, exhaleTest, inhaleTraining, exhaleTraining, coughPeakFlow } = TrainModel

// Without this, a row that chooses English would leave its language to the tests after it, which
// expect Chinese.
afterEach(() => chooseTexts(['zh']))

describe('a single breath', () => {
  // The columns after the flows are the train model, the flags and the end grade. A sample lasts
  // 0.02 s, so the 0.1 L/s tail moves 40 × 0.1 × 0.02 = 0.08 L in the last 0.8 s and passes with a
  // C. One zero sample more, 25 instead of 24, makes the peak late. Of the inhaled breaths lasting
  // 0.6 s, 1.6 L is flagged and 1.4 L is not; 4 L over a full second passes.
  test.each([
    ['a forceful, complete one', exhalation(8, 320), exhaleTest, 0, 'A'],
    ['one cut short', [...exhalation(8, 20), ...steady(0.25, 100)], exhaleTest, 1, 'F'],
    ['a short one that ends on a plateau', exhalation(8, 170), exhaleTest, 0, 'A'],
    ['a plateau of a lower grade', [...exhalation(8, 20), ...steady(0.1, 100)], exhaleTest, 0, 'C'],
    ['5 seconds without a plateau', [...exhalation(8, 20), ...steady(0.5, 230)], exhaleTest, 0, 'B'],
    ['the last peak in time', [...steady(0, 24), ...exhalation(8, 300).slice(2)], exhaleTest, 0, 'A'],
    ['a peak half a second late', [...steady(0, 25), ...exhalation(8, 300).slice(2)], exhaleTest, 4, 'A'],
    ['a slow start', [...rise(8, 20), ...exhalation(8, 300).slice(4)], exhaleTest, 4, 'A'],
    ['1.6 L inhaled in 30 samples', steady(1.6 / 0.6, 30), inhaleTest, 1, 'A'],
    ['1.4 L inhaled in 30 samples', steady(1.4 / 0.6, 30), inhaleTest, 0, 'A'],
    ['50 samples inhaled', steady(4, 50), inhaleTest, 0, 'A'],
    ['a training', steady(4, 50), inhaleTraining, 0, ''],
    ['nothing', [], exhaleTest, 0, ''],
  ])('%s', (_, flows, trainModel, qualityFlags, grade) => {
    expect(evaluateBreathQuality(breathOf(flows), trainModel)).toMatchObject({ qualityFlags, grade })
  })

  // What counts is how far the flow climbs again after a dip behind the peak. From 4.5 back to 5.8
  // is 1.3 L/s and is found; back to 5.4 is 0.9 L/s and is not. A flow that only falls is no
  // cough. With a peak of 1 L/s, a climb of 0.3 is enough.
  test.each([
    [[2, 6, 5, 4.5, 5, 5.8], true],
    [[2, 6, 5, 4.5, 5, 5.4], false],
    [[2, 6, 5, 4.5, 3, 1, 0], false],
    // A weak breath may vary less.
    [[0.5, 1, 0.7, 1], true],
  ])('the flows %j have a cough or a pause: %s', (flows, expected) => {
    expect(hasCoughOrPause(breathOf(flows))).toBe(expected)
  })

  test('what was found stays with the breath, and is said', () => {
    const trial = breathOf([...exhalation(8, 20), ...steady(0.25, 100)])
    // The call returns the message and also writes to the trial, so it has to come before the
    // expectations below.
    expect(checkBreathQuality(trial, exhaleTest)).toBe('尾气未吐尽')
    expect(trial).toMatchObject({ qcCode: 1, qcGrade: 'F' })
    // The last 40 samples of 0.25 L/s move 40 × 0.25 × 0.02 = 0.2 L.
    expect(trial.endVolume).toBeCloseTo(0.2, 12)
  })

  // Flags are sums of bits: 6 is a slow start (4) and a cough (2), 3 a cough and an incomplete end
  // (1). A cough test has no text for an incomplete end, so flag 1 there reads like no fault.
  test.each([
    [6, exhaleTest, '外推容积偏大、检测到测试过程中出现咳嗽或停顿！'],
    [3, inhaleTraining, '训练过程中出现咳嗽或停顿，这口气未达标哦！、尾气未吸尽'],
    [1, exhaleTraining, '尾气未吐尽'],
    [1, coughPeakFlow, '休息一下，准备下一口气'],
    [0, exhaleTest, '休息一下，准备下一口气'],
  ])('flags %i in train model %i read "%s"', (flags, trainModel, message) => {
    expect(trialQcMessage(flags, trainModel)).toBe(message)
  })

  test.each([
    ['within all limits', {}, inhaleTest, false],
    ['an inhaled pressure', { peakPressure: 201 }, inhaleTest, true],
    ['an exhaled pressure has its own limit', { peakPressure: 201 }, exhaleTest, false],
    ['a pressure inhaled in a training', { peakPressure: 201 }, inhaleTraining, true],
    ['a volume', { volume: 10.1 }, exhaleTest, true],
    ['a flow', { peakFlow: 16.1 }, inhaleTest, true],
  ])('beyond the limits: %s', (_, figures, trainModel, expected) => {
    // The pressure of 201 in the rows lies between `mip` and `mep`, which shows that the direction
    // of breathing picks the limit.
    const limits = { mip: 200, mep: 300, fvc_fivc: 10, pef_pif: 16, rate: 1 }
    // The figures of the row overwrite what the single sample produced, so no realistic breath is
    // needed here.
    const trial = Object.assign(breathOf([1]), figures)
    expect(isBeyondLimits(trial, trainModel, limits)).toBe(expected)
    // Without limits nothing is beyond them, whatever the figures.
    expect(isBeyondLimits(trial, trainModel, undefined)).toBe(false)
  })
})

/** A test whose trials have these volumes, second figures (FEV1 or peak flow) and flags. */
function testOf(train_model: number, trials: Partial<BreathWaveProcessor>[]) {
  // The row's figures come last and so win over the defaults.
  const measured = trials.map((figures) =>
    Object.assign(breathOf([1]), { fev1Volume: 2, peakFlow: 8, qcGrade: 'A' }, figures),
  )
  return new DeviceBreathResult({ train_model, trials: measured })
}

describe('an exhale test', () => {
  const exhaled = (volumes: number[], flags: number[] = [0, 0, 0]) =>
    testOf(
      exhaleTest,
      volumes.map((volume, index) => ({ volume, qcCode: flags[index] })),
    )

  // The gap between the two largest acceptable volumes decides. With three acceptable breaths, 0.1
  // L gives A, 0.18 L gives B and 0.3 L gives D; below one litre, 0.12 L already means B. With
  // two, 0.24 L gives C and 0.26 L gives D. A single acceptable breath stays at D even when the
  // flagged ones have the same volume.
  test.each([
    ['three that repeat', exhaled([3.1, 3, 2.95]), 'A'],
    ['three that differ more', exhaled([3.1, 2.92, 2.5]), 'B'],
    ['small lungs must repeat more closely', exhaled([0.95, 0.83, 0.8]), 'B'],
    ['three that differ widely', exhaled([3.1, 2.8, 2.5]), 'D'],
    ['two acceptable ones, 0.24 L apart', exhaled([3.1, 2.86, 2.5], [0, 0, 1]), 'C'],
    ['two acceptable ones, 0.26 L apart', exhaled([3.1, 2.84, 2.5], [0, 0, 1]), 'D'],
    ['one acceptable one', exhaled([3.1, 3.1, 3.1], [0, 2, 2]), 'D'],
    ['none', exhaled([3.1, 3.1, 3.1], [2, 2, 2]), 'F'],
  ])('%s', (_, result, fvcGrade) => {
    expect(gradeLungTest(result).fvcGrade).toBe(fvcGrade)
  })

  test('everything goes into one number', () => {
    // The best trial stands in the middle, so a grading that relied on the order of the breaths
    // would fail.
    const result = testOf(exhaleTest, [
      { volume: 2.95, fev1Volume: 2.4, peakFlow: 7 },
      { volume: 3.1, fev1Volume: 2.6, peakFlow: 8, qcGrade: 'B' },
      { volume: 3, fev1Volume: 2.42, peakFlow: 7.52 },
    ])

    const quality = gradeLungTest(result)
    // The FVC gap is 3.1 − 3 = 0.1 L and the FEV1 gap 2.6 − 2.42 = 0.18 L. The peak flows 8 and
    // 7.52 are 0.48 L/s apart, which sets bit 16.
    expect(quality).toMatchObject({ fvcGrade: 'A', fev1Grade: 'B', flags: 16 })
    expect(quality.fvcDifference).toBeCloseTo(0.1, 12)
    expect(quality.fev1Difference).toBeCloseTo(0.18, 12)
    // End B, FVC A, FEV1 B; the second trial is the best; the peak flows differ.
    expect(result.QC_result).toBe(0xbab00 + (2 << 6) + 16)
  })

  // The hex digits from the left are the grades of the end, FVC and FEV1; the low byte holds the
  // best trial's number from bit 6 up and the flags. In 0xaaa42 the cough bit alone turns three A
  // grades into F, while 0xaaa50 drops only to B for the peak flows.
  test.each([
    [0xaaa40, 'A'],
    [0xaaa50, 'B'],
    [0xaca40, 'C'],
    [0xaad40, 'D'],
    [0xfaa41, 'F'],
    [0xaaa42, 'F'],
    [-1, undefined],
  ])('the word %i is grade %s as a whole', (word, grade) => {
    expect(expiratoryGradeText(word, exhaleTest)).toBe(grade)
    expect(expiratoryGradeText(word, inhaleTest)).toBeUndefined()
  })

  // In 0xfaa47 all three breath flags are set and listed. 0xaff40 is an F through its grades
  // alone, so there is no fault to name and the general sentence appears.
  test.each([
    [0xaca40, 'zh', [['可接受的测试结果', '#00FF00']]],
    [0xaad40, 'zh', [['(不可靠的测试结果）', '#F06C12']]],
    [
      0xaaa42,
      'en',
      [
        ['(Cough or pause during testing!)', '#F00918'],
        ['\nplease retest', '#F00918'],
      ],
    ],
    [
      0xfaa47,
      'zh',
      [
        ['(未快速用力呼气,外推容积偏大,检测到测试过程中出现咳嗽或停顿！、尾气未吐尽！)', '#F00918'],
        ['\n请重新测试', '#F00918'],
      ],
    ],
    [
      0xaff40,
      'zh',
      [
        ['未达到设定等级', '#F00918'],
        ['\n请重新测试', '#F00918'],
      ],
    ],
    [-1, 'zh', [['呼气：未知质控结果。', undefined]]],
  ])('the word %i reads, in %s, %j', async (word, language, spans) => {
    // The texts are looked up while the spans are built, so the language must be chosen first.
    chooseTexts([language])
    expect(qcResultSpans(word, exhaleTest).map(({ text, color }) => [text, color])).toEqual(spans)
  })
})

describe('an inhale test', () => {
  // The allowed gap depends on the volume: 0.29 L is still A at 6 L, but 0.28 L is D at 3 L and
  // sets bit 32. Peak flows 0.5 L/s apart pass and 0.7 L/s apart set bit 16. A single trial has
  // nothing to be compared with and gets both bits, 48.
  test.each([
    ['three that repeat', [3, 2.9, 2.8], [8, 7.5, 7], { fvcGrade: 'A', flags: 0 }],
    ['grade B within its own limit', [3, 2.81, 2.5], [8, 8, 8], { fvcGrade: 'B', flags: 0 }],
    ['large lungs may differ more', [6, 5.71, 5], [8, 8, 8], { fvcGrade: 'A', flags: 0 }],
    ['volumes that differ', [3, 2.72, 2.5], [8, 8, 8], { fvcGrade: 'D', flags: 32 }],
    ['flows that differ', [3, 3, 3], [8, 7.3, 7], { fvcGrade: 'A', flags: 16 }],
    ['a single trial', [2], [8], { fvcGrade: 'F', flags: 48 }],
  ])('%s', (_, volumes, flows, expected) => {
    const result = testOf(
      inhaleTest,
      volumes.map((volume, index) => ({ volume, peakFlow: flows[index] })),
    )
    expect(gradeLungTest(result)).toMatchObject(expected)
    // The mask leaves out the number of the best trial, which begins at bit 6.
    expect(result.QC_result & 0x3f).toBe(expected.flags)
    // The FEV1 digit reads A in each of these rows, even for the single trial whose volume grade
    // is F.
    expect((result.QC_result >> 8) & 0xf).toBe(0xa)
  })

  // 34 is 32 + 2, a volume difference and a cough: the fault follows after a comma and the closing
  // full stop is dropped. 5 is 4 + 1, two faults with no difference.
  test.each([
    [0, 'zh', '吸气：基本满足质控要求，以医生判断为准。'],
    [-1, 'zh', '吸气：未知质控结果。'],
    [48, 'zh', '吸气：用力吸气肺活量、峰值吸气流量, 最佳与次佳值差异稍大。 '],
    [16, 'en', 'Inhale：PIF, The difference between the best and second best values is slightly larger. '],
    [5, 'zh', '吸气：外推容积偏大、尾气未吸尽'],
    [34, 'zh', '吸气：用力吸气肺活量, 最佳与次佳值差异稍大，检测到测试过程中出现咳嗽或停顿！'],
  ])('the word %i reads, in %s, "%s"', async (word, language, text) => {
    chooseTexts([language])
    expect(qcResultSpans(word, inhaleTest)).toEqual([{ text, color: '#BFC1D4' }])
  })
})

test('a cough test is not graded', () => {
  const result = testOf(coughPeakFlow, [{}, {}, {}])
  gradeLungTest(result)
  expect(result.QC_result).toBe(0)
  expect(qcResultSpans(0, coughPeakFlow)).toEqual([])
})

// Worked out apart from this code. The second breath is the largest but has a cough: an inhale test still measures
// the repeatability by it, and everything else goes by the best breath without a fault.
test.each([
  [
    exhaleTest,
    9,
    [exhalation(6.2, 320), withCough(exhalation(7.4, 320)), exhalation(6, 90)],
    {
      ...{ breathe_count: 3, PkFlo: 6.2, AvFlo: 6, AvOpFlo: 6, AvSIn: 124.133, PkSIn: 140.6, AvVol: 3.824 },
      ...{ ToVol: 10.35, PkVol: 3.824, FEV1: 3.262, ToEne: 35.08, AvPow: 2.403, PkPow: 0.05 },
      ...{ FEF25: 5.122, FEF50: 3.415, FEF75: 1.707, MMEF: 3.004, QC_result: 0xadd50 },
    },
  ],
  [
    inhaleTest,
    11,
    [exhalation(5, 90), withCough(exhalation(5.6, 90)), exhalation(4.8, 30)],
    {
      ...{ breathe_count: 3, PkFlo: 5, AvFlo: 4.8, AvOpFlo: 4.8, AvSIn: 107.8, PkSIn: 105, AvVol: 2.401 },
      ...{ ToVol: 7.202, PkVol: 2.804, FEV1: 2.469, ToEne: 20.884, AvPow: 4.972, PkPow: 30.754 },
      ...{ FEF25: 0, FEF50: 0, FEF75: 0, MMEF: 0, QC_result: 0xaba40 },
    },
  ],
])('train model %i, from the samples to the stored figures', (train_model, paramG, breaths, stored) => {
  // The stored words read like those above: 0xadd50 has end A, FVC D and FEV1 D, the first trial
  // as the best and differing peak flows. 0xaba40 has FVC B, the first trial again and no flag.
  const result = new DeviceBreathResult({ train_model })
  for (const flows of breaths) {
    const trial = breathOf(flows, paramG)
    result.trials.push(trial)
    summarizeBreathResult(result)
    checkBreathQuality(trial, train_model)
  }
  // Grading compares the breaths with each other and needs the flags that `checkBreathQuality`
  // left on them, so it runs once, after the loop.
  gradeLungTest(result)
  expect(result.toMap()).toMatchObject(stored)
})

function withCough(flows: number[]): number[] {
  // Samples 30 to 35, or 0.12 s, drop to 30 % of their flow and then recover, which is the dip and
  // climb that counts as a cough.
  return flows.map((flow, at) => (at >= 30 && at < 36 ? 0.3 * flow : flow))
}
