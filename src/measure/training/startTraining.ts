import { deviceManager, ensureTrainerConnected } from '../../device'
import { openPage } from '../../navigation/navigator'
import { ensurePatient } from '../../session/patients'
import { showPointsRewardToast } from '../../ui/overlays/pointsReward'
import { showToast } from '../../ui/overlays/toast'
import { ReportSource } from '../breath'
import { type DoneExercise, type TrainingArgs, TrainingRunScreen } from '../pages'

interface StartOptions {
  /** Goes on by itself once a trainer is connected. Otherwise the user taps again. */
  readonly goesOn?: boolean
  /** The opener's own questions to the connected trainer, asked last. It tells the user why not. */
  readonly mayStart?: () => Promise<boolean> | boolean
}

/**
 * Runs a training for the person measured and shows the points it earned. Answers whether there was one; of a prescribed
 * one that the patient is to rate, what was done. Its opener hands that to `rateExercise`.
 */
export async function startTraining(
  training: TrainingArgs,
  options: StartOptions = {},
): Promise<boolean | DoneExercise> {
  const { goesOn = false, mayStart = () => true } = options
  if (!(await ensurePatient())) return false
  if (!(await ensureTrainerConnected({ goesOn }))) return false
  if (training.trainType === 2 && training.level > greatestLoad()) {
    showToast('R系列产品最大训练阻抗不能超过100,请重新调整训练阻抗')
    return false
  }
  if (!(await mayStart())) return false

  const gain = await openPage(TrainingRunScreen, training)
  if (typeof gain === 'object') return gain
  // To a plan the breaths count, not points.
  if (gain && training.source !== ReportSource.plan) showPointsRewardToast(gain, '任务完成')
  return true
}

/** What the connected trainer can hold against a breath, in cmH2O. */
export function greatestLoad(): number {
  const isOfSeriesR = deviceManager.bleDeviceOfType() && deviceManager.knownDeviceName().includes('R')
  return isOfSeriesR ? 100 : 200
}
