import { currentPatient } from '../../app/measuredPersons'
import { openPage } from '../../app/navigation/navigator'
import { deviceManager, ensureTrainerConnected } from '../../device'
import { showPointsRewardToast } from '../../ui/overlays/pointsReward'
import { showToast } from '../../ui/overlays/toast'
import { type TrainingArgs, TrainingRunScreen } from '../pages'

interface StartOptions {
  /** Goes on by itself once a trainer is connected. Otherwise the user taps again. */
  readonly goesOn?: boolean
  /** What the opener asks of the connected trainer. It tells the user why not. */
  readonly mayStart?: () => Promise<boolean> | boolean
}

/** Runs a training for the person measured and shows the points it earned. Answers whether there was one. */
export async function startTraining(training: TrainingArgs, options: StartOptions = {}): Promise<boolean> {
  const { goesOn = false, mayStart = () => true } = options
  if (!currentPatient()) {
    showToast('请先选择联系人')
    return false
  }
  const wasConnected = deviceManager.bleDeviceOfType()
  if (!(await ensureTrainerConnected()) || !(wasConnected || goesOn)) return false
  if (!(await mayStart())) return false

  const points = await openPage(TrainingRunScreen, training)
  if (points) showPointsRewardToast(points, '任务完成')
  return true
}
