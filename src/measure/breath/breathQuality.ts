import type { BreathWaveProcessor } from './BreathWaveProcessor'
import { TrainModel, TrialFlag } from './codes'
import { END_SAMPLES, peakIndexOf, recentVolume, volumeAtTimeZero } from './lungFigures'
import { trialQcMessage } from './qualityTexts'
import type { Litres, LitresPerSecond } from './units'

interface BreathQuality {
  backExtrapolatedVolume: Litres
  endVolume: Litres
  /** Bits of `TrialFlag`. */
  qualityFlags: number
  grade: string
}

/** A forceful peak comes within the first half second. */
const LAST_FORCEFUL_PEAK = 25
const MOST_INHALED_IN_SHORT_BREATH: Litres = 1.5

/** The end of an exhaled breath has the first grade whose length it reaches or whose plateau it keeps below. */
const END_GRADES = [
  { grade: 'A', samples: 300, plateau: 0.03 },
  { grade: 'B', samples: 250, plateau: 0.06 },
  { grade: 'C', samples: 200, plateau: 0.1 },
  { grade: 'D', samples: 150, plateau: 0.16 },
]

/**
 * Checks a finished breath, notes flags, end volume and grade on it, and answers with what the patient is told.
 * Only the breaths of the two lung-function tests are graded.
 */
export function checkBreathQuality(trial: BreathWaveProcessor, trainModel: number): string {
  const quality = evaluateBreathQuality(trial, trainModel)
  trial.qcCode = quality.qualityFlags
  trial.qcGrade = quality.grade
  trial.endVolume = quality.endVolume
  return trialQcMessage(quality.qualityFlags, trainModel)
}

export function evaluateBreathQuality(trial: BreathWaveProcessor, trainModel: number): BreathQuality {
  if (trial.samples.length > 0 && trainModel === TrainModel.inhaleTest) return evaluateInhaled(trial)
  if (trial.samples.length > 0 && trainModel === TrainModel.exhaleTest) return evaluateExhaled(trial)
  return { backExtrapolatedVolume: 0, endVolume: 0, qualityFlags: 0, grade: '' }
}

function evaluateInhaled(trial: BreathWaveProcessor): BreathQuality {
  const startVolume = volumeAtTimeZero(trial, peakIndexOf(trial))
  const endVolume = trial.samples.length < END_SAMPLES ? recentVolume(trial) : 0

  return {
    backExtrapolatedVolume: startVolume,
    endVolume,
    qualityFlags: flagsOf({
      slowStart: startVolume > Math.max(0.1 * trial.volume, 0.3),
      coughOrPause: hasCoughOrPause(trial),
      incompleteEnd: endVolume > MOST_INHALED_IN_SHORT_BREATH,
    }),
    grade: 'A',
  }
}

function evaluateExhaled(trial: BreathWaveProcessor): BreathQuality {
  const peakIndex = peakIndexOf(trial)
  const startVolume = volumeAtTimeZero(trial, peakIndex)
  const endVolume = recentVolume(trial)
  const end = END_GRADES.find(
    ({ samples, plateau }) => trial.samples.length >= samples || endVolume < plateau,
  )

  return {
    backExtrapolatedVolume: startVolume,
    endVolume,
    qualityFlags: flagsOf({
      slowStart: peakIndex > LAST_FORCEFUL_PEAK || startVolume > Math.max(0.05 * trial.volume, 0.15),
      coughOrPause: hasCoughOrPause(trial),
      incompleteEnd: !end,
    }),
    grade: end?.grade ?? 'F',
  }
}

function flagsOf(found: Record<keyof typeof TrialFlag, boolean>): number {
  return (
    (found.slowStart ? TrialFlag.slowStart : 0) |
    (found.coughOrPause ? TrialFlag.coughOrPause : 0) |
    (found.incompleteEnd ? TrialFlag.incompleteEnd : 0)
  )
}

/** After the peak the flow only falls; one that drops and clearly rises again was a cough or a pause. */
export function hasCoughOrPause({ samples, peakFlow }: BreathWaveProcessor): boolean {
  const tolerance = Math.min(0.2 * peakFlow, 1)
  let highest = 0
  let lowest: LitresPerSecond | undefined

  for (const { flow } of samples) {
    if (lowest === undefined) {
      if (flow > highest) highest = flow
      else if (highest > flow + tolerance) lowest = flow
    } else if (flow < lowest) lowest = flow
    else if (flow > lowest + tolerance) return true
  }
  return false
}
