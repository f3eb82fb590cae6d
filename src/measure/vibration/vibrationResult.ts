import { BreathWaveProcessor, DeviceBreathResult, TrainModel } from '../breath'
import { savedVibrationWindow } from './savedVibrationWindow'
import type { VibrationSettings } from './VibrationSettings'
import type { VibrationTherapy } from './VibrationTherapy'

/** The record of a therapy. Its only wave has no flow. */
export function vibrationResult(
  { samples, statistics }: VibrationTherapy,
  { mode, level, frequency }: VibrationSettings,
): DeviceBreathResult {
  const { start, end } = savedVibrationWindow(samples.length, statistics.maxFrequencyIndex)
  const wave = new BreathWaveProcessor(0)
  for (let at = start; at < end; at++) wave.addSample(at - start, samples[at]!, 0)
  wave.startTime = Math.floor(Date.now() / 1000)

  return new DeviceBreathResult({
    ...statistics.figures(),
    train_model: TrainModel.vibration,
    train_type: mode,
    difficultyLevel: level,
    target_load: frequency,
    PM2_5: 2,
    trials: [wave],
  })
}
