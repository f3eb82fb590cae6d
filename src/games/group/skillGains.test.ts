import { expect, test } from 'vitest'
import { BreathWaveProcessor } from '../../measure/breath'
import { FightingValueConfig } from '../../session/gameProfile'
import { computeSkillGains } from './skillGains'

const config = FightingValueConfig.fromJson({
  history_max: { FVC: 4, MEP: 100, PEF: 2, FEV1: 1, FIVC: 2.5, MIP: 50, PIF: 4 },
  base_exp_range: [10, 50],
  gradient_range: [40, 60, 80],
})
const unknown = FightingValueConfig.fromJson({})

const breath = Object.assign(new BreathWaveProcessor(0), {
  volume: 2,
  peakPressure: 50,
  peakFlow: -3,
  fev1Volume: 1,
})

test.each([
  // What is less than 0.6 of the best counts as much, and what is beyond it as the best.
  ['exhaled', 4, config, 1, 2, 10, [18, 18, 30, 30]],
  // Nobody knows this patient's best first second.
  ['inhaled', 3, config, 2, 2, 10, [24, 30, 23, 18]],
  ['the third', 4, config, 3, 2, 1, [6, 6, 10, 10]],
  ['the fifth', 4, config, 5, 2, 1, [12, 12, 20, 20]],
  ['the ninth', 4, config, 9, 2, 1, [12, 12, 20, 20]],
  ['too hard a level to be worth anything', 4, config, 3, 7, 1, [0, 0, 0, 0]],
  ['the first of a new patient', 4, unknown, 1, 1, 10, [18, 18, 18, 18]],
  ['the third of a new patient', 4, unknown, 3, 1, 1, [0, 0, 0, 0]],
  ['a test', 2, config, 1, 1, 10, [0, 0, 0, 0]],
])('a breath is worth this much: %s', (_, train_model, best, round, level, factor, gains) => {
  const earned = computeSkillGains({ train_model }, breath, best, round, level, 50, factor)
  expect(Object.values(earned)).toEqual(gains)
})
