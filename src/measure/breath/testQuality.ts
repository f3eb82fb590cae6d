import { isLungTest, TestFlag, TrainModel } from './codes'
import type { DeviceBreathResult } from './DeviceBreathResult'
import { bestTrialIndex, indexOfBest, secondBestTrialIndex, summarizeBreathResult } from './summary'
import type { Litres } from './units'

/** How well the trials of a test repeat each other. */
export interface QcResult {
  /** Bits of `TestFlag`. */
  flags: number
  fev1Difference: Litres
  fvcDifference: Litres
  fev1Grade: string
  /** In an inhale test that of FIVC. */
  fvcGrade: string
}

const GRADES = ['A', 'B', 'C', 'D']

/** The largest difference of FEV1 and FVC for the grades A, B and C. */
const EXHALE_LIMITS: Litres[] = [0.15, 0.2, 0.25]
/** Small lungs must repeat more closely. */
const SMALL_FVC: Litres = 1
const SMALL_FVC_ALLOWANCE: Litres = 0.05

/** For each grade the largest difference of FIVC, as a share of the largest volume but at least in litres. */
const INHALE_LIMITS = [
  { share: 0.05, least: 0.15 },
  { share: 0.067, least: 0.2 },
  { share: 0.0834, least: 0.25 },
  { share: 0.1, least: 0.3 },
]

/** Summarises and grades a finished test, and keeps the quality word in it. */
export function gradeLungTest(result: DeviceBreathResult): QcResult {
  summarizeBreathResult(result)
  const quality = evaluateTestQuality(result)
  if (isGraded(result)) result.QC_result = composeQcWord(result, quality)
  return quality
}

function isGraded({ train_model, trials }: DeviceBreathResult): boolean {
  return trials.length > 0 && isLungTest(train_model)
}

function evaluateTestQuality(result: DeviceBreathResult): QcResult {
  if (!isGraded(result)) return { flags: 0, fev1Difference: 0, fvcDifference: 0, fev1Grade: '', fvcGrade: '' }
  return result.train_model === TrainModel.inhaleTest
    ? evaluateInhaleTest(result)
    : evaluateExhaleTest(result)
}

const NO_TRIAL = { volume: 0, fev1Volume: 0, peakFlow: 0 }

function bestTwo(result: DeviceBreathResult) {
  const { trials } = result
  return [trials[bestTrialIndex(result)], trials[secondBestTrialIndex(result)] ?? NO_TRIAL]
}

function evaluateExhaleTest(result: DeviceBreathResult): QcResult {
  const [best, second] = bestTwo(result)
  const fvcDifference = Math.abs(best.volume - second.volume)
  const fev1Difference = Math.abs(best.fev1Volume - second.fev1Volume)
  const differs = Math.abs(best.peakFlow - second.peakFlow) / best.peakFlow > 0.05

  const acceptable = result.trials.filter((trial) => trial.qcCode === 0).length
  const allowance = Math.max(best.volume, second.volume) <= SMALL_FVC ? SMALL_FVC_ALLOWANCE : 0
  const gradeOf = (difference: Litres) => gradeDifference(difference, allowance, acceptable)

  return {
    flags: differs ? TestFlag.peakFlow : 0,
    fev1Difference,
    fvcDifference,
    fev1Grade: gradeOf(fev1Difference),
    fvcGrade: gradeOf(fvcDifference),
  }
}

function gradeDifference(difference: Litres, allowance: Litres, acceptableTrials: number): string {
  if (acceptableTrials === 0 || acceptableTrials > 3) return 'F'
  if (acceptableTrials === 1) return 'D'

  const grade = GRADES[EXHALE_LIMITS.findIndex((limit) => difference <= limit - allowance)] ?? 'D'
  return acceptableTrials === 2 && grade < 'C' ? 'C' : grade
}

function evaluateInhaleTest(result: DeviceBreathResult): QcResult {
  const [best, second] = bestTwo(result)
  const difference = best.volume - second.volume
  const within = ({ share, least }: { share: number; least: Litres }) =>
    difference <= Math.max(least, share * result.PkVol)

  const repeatsVolume = within({ share: 0.05, least: 0.2 })
  const repeatsFlow = best.peakFlow - second.peakFlow <= 0.67
  const fvcGrade = GRADES[INHALE_LIMITS.findIndex(within)] ?? 'F'

  return {
    flags: (repeatsFlow ? 0 : TestFlag.peakFlow) | (repeatsVolume ? 0 : TestFlag.inhaledVolume),
    fev1Difference: 0,
    fvcDifference: 0,
    fev1Grade: '',
    fvcGrade,
  }
}

/**
 * Packs the quality of a test into one number: bits 0 to 2 the flags of the best trial, 4 and 5 `TestFlag`, 6 and 7
 * the number of the best trial, then four bits each for the grades of FEV1, of FVC and of the best trial's end.
 */
function composeQcWord(result: DeviceBreathResult, { flags, fev1Grade, fvcGrade }: QcResult): number {
  const { trials, train_model } = result
  const acceptable = indexOfBest(trials, train_model, (trial) => trial.qcCode === 0)
  const best = acceptable >= 0 ? acceptable : indexOfBest(trials, train_model, () => true)

  return (
    (gradeCode(trials[best].qcGrade) << 16) +
    (gradeCode(fvcGrade) << 12) +
    (gradeCode(fev1Grade || 'A') << 8) +
    (flags | ((best + 1) << 6) | trials[best].qcCode)
  )
}

/** A grade is its letter read as a hexadecimal digit, so the worst of several is the largest. */
function gradeCode(letter: string): number {
  return Number.parseInt(letter, 16)
}
