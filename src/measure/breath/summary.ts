import type { BreathWaveProcessor } from './BreathWaveProcessor'
import { TrainModel } from './codes'
import type { DeviceBreathResult } from './DeviceBreathResult'
import {
  backExtrapolatedVolume,
  computeFevVolumes,
  type ExpiratoryFlows,
  expiratoryFlows,
} from './lungFigures'
import { type Litres, SAMPLE_SECONDS } from './units'

const SAMPLES_PER_MINUTE = 3000
const NO_FLOWS: ExpiratoryFlows = { FEF25: 0, FEF50: 0, FEF75: 0, MMEF: 0 }

/** Works the result's figures out of its trials. Call it after each trial that you add. */
export function summarizeBreathResult(result: DeviceBreathResult) {
  const { trials, train_model } = result
  const count = trials.length
  result.breathe_count = count
  if (count === 0) return

  let fallback = trials[0]
  for (const trial of trials) {
    // A trial that was just added has no FEV1 yet, and counts with its volume alone.
    if (worthOf(trial, train_model) > worthOf(fallback, train_model)) fallback = trial
    if (trial.fev1Volume === 0) computeFevVolumes(trial)
  }

  const seconds = sum(trials, (trial) => trial.samples.length) * SAMPLE_SECONDS
  const energy = sum(trials, (trial) => trial.energy)
  const volume = sum(trials, (trial) => trial.volume)

  result.target_load = Math.max(result.target_load, 3)
  result.AvFlo = sum(trials, (trial) => trial.peakFlow) / count
  result.AvOpFlo = count > 2 ? sum(trials.slice(2), (trial) => trial.peakFlow) / (count - 2) : 0
  result.AvSIn = sum(trials, (trial) => trial.peakPressure) / count
  result.PkFlo = largest(trials, (trial) => trial.peakFlow)
  result.PkSIn = largest(trials, (trial) => trial.peakPressure)
  result.PkVol = largest(trials, (trial) => trial.volume)
  result.AvVol = volume / count
  result.ToVol = volume
  result.ToEne = energy
  result.AvPow = seconds && energy / seconds
  result.PkPow = largest(trials, (trial) => trial.peakPower)
  result.FEV1 = largest(trials, (trial) => trial.fev1Volume)
  Object.assign(result, NO_FLOWS)

  if (train_model === TrainModel.inhaleTest) {
    const best = bestAcceptable(trials, train_model) ?? fallback
    result.PkFlo = best.peakFlow
    result.PkSIn = best.peakPressure
  }
  if (train_model === TrainModel.exhaleTest) {
    const best = bestAcceptable(trials, train_model) ?? fallback
    result.PkFlo = best.peakFlow
    result.PkPow = backExtrapolatedVolume(best)
    result.AvVol = largest(trials, (trial) => trial.fev6Volume)
    Object.assign(result, expiratoryFlows(best))
  }
  if (train_model === TrainModel.maximalVentilation) summarizeVentilation(result)
}

/** The maximal voluntary ventilation keeps its own figures in the fields of the others. */
function summarizeVentilation(result: DeviceBreathResult) {
  const perMinute = (trial: BreathWaveProcessor, amount: number) =>
    trial.totalCycleSamples && (SAMPLES_PER_MINUTE / trial.totalCycleSamples) * amount

  result.PkVol = largest(result.trials, (trial) => perMinute(trial, trial.totalInhaledVolume))
  result.AvVol = largest(result.trials, (trial) => trial.minuteVentilation)
  result.AvPow = largest(result.trials, (trial) => perMinute(trial, trial.breathCycles))
  result.ToVol = largest(result.trials, (trial) => trial.meanBreathVolume)
  result.ToEne = largest(result.trials, (trial) => trial.totalCycleSamples)
}

/** What makes a trial the better one: its volume, in an exhale test with FEV1. */
function worthOf(trial: BreathWaveProcessor, trainModel: number): Litres {
  return trainModel === TrainModel.exhaleTest ? trial.volume + trial.fev1Volume : trial.volume
}

function bestAcceptable(trials: BreathWaveProcessor[], trainModel: number) {
  return trials[indexOfBest(trials, trainModel, (trial) => trial.qcCode === 0)]
}

/** The index of the trial that a test is graded by, or −1. An exhaled one counts first without quality flags. */
export function bestTrialIndex({ trials, train_model }: DeviceBreathResult): number {
  return bestOf(trials, train_model)
}

export function secondBestTrialIndex(result: DeviceBreathResult): number {
  const best = result.trials[bestTrialIndex(result)]
  return bestOf(result.trials, result.train_model, (trial) => trial !== best)
}

type Choice = (trial: BreathWaveProcessor) => boolean

function bestOf(trials: BreathWaveProcessor[], trainModel: number, among: Choice = () => true): number {
  if (trainModel === TrainModel.inhaleTest) return indexOfBest(trials, trainModel, among)
  if (trainModel !== TrainModel.exhaleTest) return -1

  const acceptable = indexOfBest(trials, trainModel, (trial) => among(trial) && trial.qcCode === 0)
  return acceptable >= 0 ? acceptable : indexOfBest(trials, trainModel, among)
}

/** The first of the chosen trials with the largest worth; −1 when there is none. */
export function indexOfBest(trials: BreathWaveProcessor[], trainModel: number, choice: Choice): number {
  let best = -1
  let most = -Infinity
  for (const [index, trial] of trials.entries()) {
    if (!choice(trial)) continue
    if (trial.fev1Volume === 0) computeFevVolumes(trial)
    const worth = worthOf(trial, trainModel)
    if (worth <= most) continue
    best = index
    most = worth
  }
  return best
}

const sum = (trials: BreathWaveProcessor[], figure: (trial: BreathWaveProcessor) => number) =>
  trials.reduce((total, trial) => total + figure(trial), 0)

/** Never below 0. */
const largest = (trials: BreathWaveProcessor[], figure: (trial: BreathWaveProcessor) => number) =>
  trials.reduce((most, trial) => Math.max(most, figure(trial)), 0)
