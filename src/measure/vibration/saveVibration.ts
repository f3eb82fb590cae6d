import { pause } from '../../platform/pause'
import type { UnsentResult } from '../../store'
import { curvePoint, DeviceBreathResult, ReportSource, TrainModel } from '../breath'
import { keepBreathReport } from '../trainer/uploadBreathReport'
import { savedVibrationWindow } from './savedVibrationWindow'
import type { VibrationSettings } from './VibrationSettings'
import type { VibrationTherapy } from './VibrationTherapy'

interface Context {
  readonly userId: number
  readonly patientId: number
  readonly deviceName: string
  readonly isPrescribed: boolean
}

/** Puts the report of a therapy on the phone. */
export async function keepVibration(
  therapy: VibrationTherapy,
  settings: VibrationSettings,
  { userId, patientId, deviceName, isPrescribed }: Context,
): Promise<UnsentResult> {
  const { seconds, exhalations } = therapy
  const result = vibrationResult(therapy, settings)
  // The tap gets its answer first: to write down so long a wave takes a slow phone a moment.
  await pause(0)
  return keepBreathReport(result, 'CacheTypeVibration', {
    userId,
    patientId,
    deviceName,
    source: isPrescribed ? ReportSource.plan : ReportSource.vibration,
    toneCount: exhalations,
    totalTime: seconds.toFixed(1),
  })
}

function vibrationResult(
  { samples, statistics }: VibrationTherapy,
  { mode, level, frequency }: VibrationSettings,
): DeviceBreathResult {
  const { start, end } = savedVibrationWindow(samples.length, statistics.maxFrequencyIndex)
  const points = samples.slice(start, end).map((pressure) => curvePoint(0, pressure))

  return new DeviceBreathResult({
    ...statistics.figures(),
    train_model: TrainModel.vibration,
    train_type: mode,
    difficultyLevel: level,
    target_load: frequency,
    PM2_5: 2,
    pointArray: [{ timeStart: Math.floor(Date.now() / 1000), targetLoad: 3, points }],
  })
}
