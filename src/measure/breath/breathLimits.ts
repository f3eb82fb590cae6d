import type { BreathWaveProcessor } from './BreathWaveProcessor'
import { isInhaled } from './codes'
import type { CmH2O, Litres, LitresPerSecond } from './units'

/** What the back end takes for humanly possible. */
export interface BreathLimits {
  mip: CmH2O
  mep: CmH2O
  fvc_fivc: Litres
  pef_pif: LitresPerSecond
  /** By what a figure beyond its limit is divided where it counts all the same; 0 changes nothing. */
  rate: number
}

/** Whether a test or training must refuse the breath. Without limits it takes every breath. */
export function isBeyondLimits(
  trial: BreathWaveProcessor,
  trainModel: number,
  limits: BreathLimits | undefined,
): boolean {
  return limits !== undefined && figuresBeyond(trial, trainModel, limits).length > 0
}

/** Lowers what no one can breathe: games go on with a refused breath too. */
export function lowerBeyondLimits(trial: BreathWaveProcessor, trainModel: number, limits: BreathLimits) {
  for (const figure of figuresBeyond(trial, trainModel, limits)) trial[figure] /= limits.rate || 1
}

function figuresBeyond(trial: BreathWaveProcessor, trainModel: number, limits: BreathLimits) {
  const highest = {
    peakPressure: isInhaled(trainModel) ? limits.mip : limits.mep,
    volume: limits.fvc_fivc,
    peakFlow: limits.pef_pif,
  }
  const figures = ['peakPressure', 'volume', 'peakFlow'] as const
  return figures.filter((figure) => trial[figure] > highest[figure])
}
