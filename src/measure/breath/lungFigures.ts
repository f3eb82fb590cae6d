import { type BreathSample, type BreathWaveProcessor, ZERO_SAMPLE } from './BreathWaveProcessor'
import { type Litres, type LitresPerSecond, SAMPLE_SECONDS } from './units'

/** What the last 0.8 seconds of a breath hold. */
export const END_SAMPLES = 40

/** Larger than every limit: the start of the breath can't be found. */
const NO_START: Litres = 1000

/** The sample at the index; the last one for an index beyond it, zeros for one before the breath. */
export function sampleAt({ samples }: BreathWaveProcessor, index: number): Readonly<BreathSample> {
  return samples[Math.min(index, samples.length - 1)] ?? ZERO_SAMPLE
}

/** The first sample with the largest flow above the floor, or 0 where none is. */
export function peakIndexOf({ samples }: BreathWaveProcessor, floor: LitresPerSecond = -Infinity): number {
  let peak = floor
  let at = 0
  for (const [index, { flow }] of samples.entries()) {
    if (flow <= peak) continue
    peak = flow
    at = index
  }
  return at
}

/**
 * Where the breath really began: the line through the peak flow meets zero volume there. A fraction of an
 * index, and not finite when there was no flow.
 */
function timeZeroFrom(trial: BreathWaveProcessor, peakIndex: number): number {
  const { volume, flow } = sampleAt(trial, peakIndex)
  return (peakIndex * SAMPLE_SECONDS - volume / flow) / SAMPLE_SECONDS
}

/** Finds FEV1, FEV3 and FEV6 of a breath. */
export function computeFevVolumes(trial: BreathWaveProcessor) {
  if (trial.samples.length === 0) return

  const peakIndex = peakIndexOf(trial, 0)
  if (peakIndex > 0) trial.zeroIndex = Math.trunc(timeZeroFrom(trial, peakIndex))

  trial.fev1Volume = sampleAt(trial, trial.zeroIndex + 50).volume
  trial.fev3Volume = sampleAt(trial, trial.zeroIndex + 150).volume
  trial.fev6Volume = sampleAt(trial, trial.zeroIndex + 300).volume
}

/** FEV1 of an exhaled breath, FIV1 of an inhaled one; computed when it's first asked for. */
export function oneSecondVolume(trial: BreathWaveProcessor): Litres {
  if (trial.fev1Volume === 0) computeFevVolumes(trial)
  return trial.fev1Volume
}

/** The volume already breathed at the start that the peak points back to; small after a forceful start. */
export function backExtrapolatedVolume(trial: BreathWaveProcessor): Litres {
  return volumeAtTimeZero(trial, peakIndexOf(trial))
}

export function volumeAtTimeZero(trial: BreathWaveProcessor, peakIndex: number): Litres {
  const timeZero = timeZeroFrom(trial, peakIndex)
  if (!Number.isFinite(timeZero)) return NO_START

  const index = Math.trunc(timeZero)
  trial.zeroIndex = index

  const { volume } = sampleAt(trial, index)
  return volume + Math.abs(volume - sampleAt(trial, index + 1).volume) * (timeZero - index)
}

/** What the last 0.8 seconds moved. */
export function recentVolume({ samples }: BreathWaveProcessor): Litres {
  return samples.slice(-END_SAMPLES).reduceRight((sum, { flow }) => sum + flow * SAMPLE_SECONDS, 0)
}

export interface ExpiratoryFlows {
  FEF25: LitresPerSecond
  FEF50: LitresPerSecond
  FEF75: LitresPerSecond
  /** The mean flow of the middle half. */
  MMEF: LitresPerSecond
}

/** The flows after 25, 50 and 75 % of the volume of an exhaled breath. */
export function expiratoryFlows(trial: BreathWaveProcessor): ExpiratoryFlows {
  const at25 = crossing(trial, 0.25)
  const at75 = crossing(trial, 0.75)
  const seconds = (at75.index - at25.index) * SAMPLE_SECONDS
  const meanFlow = seconds > 0 ? (at75.volume - at25.volume) / seconds : 0

  return {
    FEF25: at25.flow,
    FEF50: crossing(trial, 0.5).flow,
    FEF75: at75.flow,
    MMEF: Math.max(meanFlow, 0),
  }
}

/** The first sample beyond the share of the volume, and the flow just where the share is reached. */
function crossing(trial: BreathWaveProcessor, share: number) {
  const target = share * trial.volume
  const index = trial.samples.findIndex((sample) => sample.volume > target)
  if (index < 0) return { index, volume: 0, flow: 0 }

  const before = sampleAt(trial, index - 1)
  const after = sampleAt(trial, index)
  const part = (target - before.volume) / (after.volume - before.volume)
  return { index, volume: after.volume, flow: before.flow + part * (after.flow - before.flow) }
}
