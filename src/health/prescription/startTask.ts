import { deviceManager, ensureTrainerConnected, mayUseTrainer } from '../../device'
import { LungTestScreen, type PrescribedVibration, VibrationTherapyScreen } from '../../measure/pages'
import { startTraining } from '../../measure/training'
import { openPage } from '../../navigation/navigator'
import { taskDone } from '../../store'
import { askUser, showAppDialog } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import { chooseVideo } from './chooseVideo'
import type { PrescribedDay } from './PrescribedDay'
import { isBreathingTraining, type PrescribedTask } from './PrescribedTask'
import { VideoTaskPage } from './pages'
import { readTraining, showUnreadable } from './prescribedTraining'
import { rateExercise } from './rating/rateExercise'
import { reportExecution } from './reportExecution'

/** Whether a trainer of this name can do what doctors prescribe. */
export function suitsPrescription(trainerName: string): boolean {
  const begins = (length: number, models: string) =>
    trainerName.length >= length && models.includes(trainerName.slice(0, length))
  return begins(2, 'RCRD') || begins(4, 'NG01NE01NE02NE03NE06')
}

interface TaskKind {
  readonly includes: (task: PrescribedTask) => boolean
  /** Lets the patient do a task, and the back end know of it. */
  readonly run: (task: PrescribedTask, patientId: number) => Promise<unknown>
}

/** The first that includes a task runs it. */
const kinds: readonly TaskKind[] = [
  { includes: ({ kind }) => isBreathingTraining(kind), run: train },
  { includes: ({ videos }) => videos.length > 0, run: exercise },
  { includes: ({ kind }) => kind === 'model_1' || kind === 'model_2', run: test },
  { includes: ({ kind }) => kind === 'model_treat_3', run: clearAirway },
  { includes: () => true, run: confirm },
]

/**
 * The task as it's prescribed by now. There is none where the doctor has taken it back, or where the trainer would do
 * something else than the patient has read.
 */
export function findUnchanged(read: PrescribedTask, { breathing, others }: PrescribedDay) {
  const identify = (task: PrescribedTask) =>
    JSON.stringify([task.kind, task.planContentId, trainingOf(task), vibrationOf(task)])
  return [...breathing, ...others].find((task) => identify(task) === identify(read))
}

function trainingOf({ kind, planContentId, ...task }: PrescribedTask) {
  if (!isBreathingTraining(kind)) return undefined
  const { trainType, difficult: difficulty, pload: load, times: breathCount } = task
  return readTraining(
    { inhaling: kind === 'model_3', trainType, difficulty, load, breathCount },
    planContentId,
  )
}

function vibrationOf({ kind, trainType, level, f: frequency, planContentId }: PrescribedTask) {
  if (kind !== 'model_treat_3') return undefined
  return { mode: trainType === 1 ? 1 : 0, level, frequency, planContentId } satisfies PrescribedVibration
}

export async function startTask(task: PrescribedTask, patientId: number): Promise<void> {
  if (deviceManager.bleDeviceOfType() && !suitsPrescription(deviceManager.knownDeviceName()))
    return showToast('当前设备不支持康复处方,请更换设备')
  await kinds.find(({ includes }) => includes(task))!.run(task, patientId)
}

async function isTrainerReady(use: 'inhale' | 'exhale' | 'test'): Promise<boolean> {
  if (deviceManager.bleDeviceOfType()) return mayUseTrainer(use)
  showToast('请连接呼吸训练器后再进行训练')
  return ensureTrainerConnected({ goesOn: false })
}

async function train(task: PrescribedTask) {
  const training = trainingOf(task)
  if (!training) return showUnreadable()
  if (!(await isTrainerReady(training.trainModel === 3 ? 'inhale' : 'exhale'))) return
  const done = await startTraining(training)
  // Whatever the patient needn't rate, the training has reported by itself.
  if (typeof done === 'object') await rateExercise(done)
}

async function exercise({ videos, ...task }: PrescribedTask) {
  const video = await chooseVideo(videos)
  if (!video) return
  const { planContentId, kind, name, times = 0, count } = task
  const done = await openPage(VideoTaskPage, {
    planContentId,
    name,
    address: video.url,
    targetMinutes: times * count,
    trainingTimes: kind === 'model_30' || kind === 'model_31' ? times : undefined,
  })
  if (done) await rateExercise(done)
}

async function test({ kind, planContentId }: PrescribedTask, patientId: number) {
  if (!(await isTrainerReady('test'))) return
  const [firstTestKind, unsentAs] =
    kind === 'model_1' ? ([1, 'CacheTypePlanTestIn'] as const) : ([2, 'CacheTypePlanTestOut'] as const)
  const progress = taskDone(unsentAs, patientId, planContentId, 1)
  if (await openPage(LungTestScreen, { firstTestKind, progress })) await reportExecution(progress)
}

/** Its page connects the trainer by itself. What waits on the phone with its report isn't among its answer. */
async function clearAirway(task: PrescribedTask) {
  const refuse = () =>
    showAppDialog({ message: '当前连接的设备暂不支持气道廓清功能，请更换设备后再使用', buttonMode: 1 })
  if (!(await mayUseTrainer('rct', refuse))) return
  const done = await openPage(VibrationTherapyScreen, vibrationOf(task))
  for (const progress of Array.isArray(done) ? done : []) {
    // The others wait on the phone too. Once the plan has one of them, it would seem to know of this one as well.
    if ((await reportExecution(progress)).mayLeave !== undefined) return
  }
}

async function confirm({ name, planContentId }: PrescribedTask, patientId: number) {
  if (await askUser({ title: `今日是否已完成${name}`, content: null }))
    await reportExecution(taskDone('CacheTypePlan', patientId, planContentId, 1))
}
