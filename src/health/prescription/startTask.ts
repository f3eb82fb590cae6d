import { openPage } from '../../app/navigation/navigator'
import { deviceManager, ensureTrainerConnected, mayUseTrainer } from '../../device'
import { type DoneExercise, LungTestScreen, type TestKind, VibrationTherapyScreen } from '../../measure/pages'
import { startTraining } from '../../measure/training'
import { type CacheType, unsentResult } from '../../store'
import { askUser, showAppDialog } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import { chooseVideo } from './chooseVideo'
import { isBreathingTraining, type PrescribedTask } from './PrescribedTask'
import { VideoTaskPage } from './pages'
import { reportExecution } from './planExecution'
import { prescribedTraining } from './prescribedTraining'
import { rateExercise } from './rateExercise'

/** Whether a trainer of this name can do what doctors prescribe. */
export function suitsPrescription(trainerName: string): boolean {
  const begins = (length: number, models: string) =>
    trainerName.length >= length && models.includes(trainerName.slice(0, length))
  return begins(2, 'RCRD') || begins(4, 'NG01NE01NE02NE03NE06')
}

/** What a task came to: an exercise, which is reported once the patient has rated it, or how often the task was done. */
type Outcome = DoneExercise | number | undefined

interface TaskKind {
  readonly includes: (task: PrescribedTask) => boolean
  readonly run: (task: PrescribedTask) => Promise<Outcome>
  /** As what a report of it waits on the phone. */
  readonly unsentAs?: CacheType
}

const isKind = (name: string) => (task: PrescribedTask) => task.kind === name

/** The first that includes a task runs it. */
const kinds: readonly TaskKind[] = [
  { includes: ({ kind }) => isBreathingTraining(kind), run: train },
  { includes: ({ videos }) => videos.length > 0, run: exercise },
  { includes: isKind('model_1'), run: () => test(1), unsentAs: 'CacheTypePlanTestIn' },
  { includes: isKind('model_2'), run: () => test(2), unsentAs: 'CacheTypePlanTestOut' },
  { includes: isKind('model_treat_3'), run: clearAirway },
  { includes: () => true, run: confirm },
]

/** Lets the patient do a task, and the back end know of it. */
export async function startTask(task: PrescribedTask, patientId: number): Promise<void> {
  if (deviceManager.bleDeviceOfType() && !suitsPrescription(deviceManager.knownDeviceName()))
    return showToast('当前设备不支持康复处方,请更换设备')
  const { run, unsentAs = 'CacheTypePlan' } = kinds.find(({ includes }) => includes(task))!
  const outcome = await run(task)
  if (typeof outcome === 'object') return rateExercise(outcome)
  if (!outcome) return
  const done = { jzrid: patientId, plan_content_id: task.planContentId, times: outcome }
  await reportExecution(unsentResult(unsentAs, patientId, done))
}

async function isTrainerReady(use: 'inhale' | 'exhale' | 'test'): Promise<boolean> {
  if (deviceManager.bleDeviceOfType()) return mayUseTrainer(use)
  showToast('请连接呼吸训练器后再进行训练')
  return ensureTrainerConnected({ goesOn: false })
}

async function train(task: PrescribedTask): Promise<Outcome> {
  const inhaling = task.kind === 'model_3'
  const { trainType, difficult: difficulty, pload: load, times: breathCount } = task
  const settings = { inhaling, trainType, difficulty, load, breathCount }
  const training = prescribedTraining(settings, task.planContentId)
  if (!training || !(await isTrainerReady(inhaling ? 'inhale' : 'exhale'))) return
  const done = await startTraining(training)
  // Whatever the patient needn't rate, the training has reported by itself.
  return typeof done === 'object' ? done : undefined
}

async function exercise({ videos, ...task }: PrescribedTask): Promise<Outcome> {
  const video = await chooseVideo(videos)
  if (!video) return
  const { planContentId, kind, name, times = 0, count } = task
  return openPage(VideoTaskPage, {
    planContentId,
    name,
    address: video.url,
    targetMinutes: times * count,
    trainingTimes: kind === 'model_30' || kind === 'model_31' ? times : undefined,
  })
}

async function test(firstTestKind: TestKind): Promise<Outcome> {
  if (!(await isTrainerReady('test'))) return
  const done = await openPage(LungTestScreen, { firstTestKind, answer: 'done' })
  return done === true ? 1 : undefined
}

/** Its page connects the trainer by itself. It answers nothing for a therapy that waits on the phone with its report. */
async function clearAirway({
  trainType,
  level,
  f: frequency,
  planContentId,
}: PrescribedTask): Promise<Outcome> {
  const refuse = () =>
    showAppDialog({ message: '当前连接的设备暂不支持气道廓清功能，请更换设备后再使用', buttonMode: 1 })
  if (!(await mayUseTrainer('rct', refuse))) return
  const mode = trainType === 1 ? 1 : 0
  const seconds = await openPage(VibrationTherapyScreen, { mode, level, frequency, planContentId })
  return typeof seconds === 'number' ? seconds : undefined
}

async function confirm({ name }: PrescribedTask): Promise<Outcome> {
  return (await askUser({ title: `今日是否已完成${name}`, content: null })) ? 1 : undefined
}
