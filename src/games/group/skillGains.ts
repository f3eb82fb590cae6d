import {
  type BreathWaveProcessor,
  type CmH2O,
  type DeviceBreathResult,
  isInhaled,
  isTraining,
  oneSecondVolume,
} from '../../measure/breath'
import type { FightingValueConfig } from '../../session/gameProfile'

/** What a group adds to the patient's skills, under the back end's names. */
interface SkillGains {
  strength_value: number
  vigour_value: number
  power_value: number
  resilience_value: number
}

export const noGains = (): SkillGains => ({
  strength_value: 0,
  vigour_value: 0,
  power_value: 0,
  resilience_value: 0,
})

/** The first two breaths earn this much; they show how strong the patient is today. */
const FIRST_GAIN = 3
const LEAST_SHARE = 0.6

/**
 * What one breath earns. `level` counts from 1, `bestPressure` is that of the first two breaths, and what isn't known earns
 * nothing.
 */
export function computeSkillGains(
  { train_model }: Pick<DeviceBreathResult, 'train_model'>,
  breath: BreathWaveProcessor,
  config: FightingValueConfig,
  round: number,
  level: number,
  bestPressure: CmH2O,
  expFactor: number,
): SkillGains {
  if (!isTraining(train_model)) return noGains()
  const { history_max: best, base_exp_range = [], gradient_range = [] } = config
  const strongBreath = (bestPressure * (base_exp_range[level - 1] ?? 0)) / 100
  const gradient = gradient_range[Math.min(round, 5) - 3] ?? 0
  const gain = (round <= 2 ? FIRST_GAIN : (strongBreath * gradient) / 100) * expFactor

  const inhaled = isInhaled(train_model)
  const earned = (measured: number, reference: number) => Math.round(gain * shareOf(measured, reference))
  return {
    strength_value: earned(breath.volume, inhaled ? best.FIVC : best.FVC),
    vigour_value: earned(breath.peakPressure, inhaled ? best.MIP : best.MEP),
    power_value: earned(Math.abs(breath.peakFlow), inhaled ? best.PIF : best.PEF),
    resilience_value: earned(oneSecondVolume(breath), inhaled ? best.FIV1 : best.FEV1),
  }
}

/** Of the patient's best. Whoever has no best yet gets the least. */
const shareOf = (measured: number, reference: number) =>
  reference > 0 ? Math.min(1, Math.max(LEAST_SHARE, measured / reference)) : LEAST_SHARE
