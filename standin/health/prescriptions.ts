/*
 * Keeps one prescription per person in memory and derives a day's tasks from it. A prescription
 * comes into being when it is first asked for; changing the stage replaces it for everybody in a
 * project, raises the version and sends each of them a message. The tasks aren't stored: they
 * follow from the version alone, so the same version gives the same tasks again.
 */
import { userBy } from '../accounts'
import type { Fields } from '../fields'
import { sendMessage } from '../messages'
import type { Person, State } from '../state'
import { exerciseVideos } from './planVideos'

/** How far the doctor is: they prescribe once the patient has filled in the scales, and somebody checks what they wrote. */
export type PrescriptionStage = 'scalesMissing' | 'inReview' | 'prescribed'

interface Prescription {
  stage: PrescriptionStage
  /** Later ones ask for more. */
  version: number
  isSeen: boolean
}

/**
 * Goes by the object, not by its id: a copy of a person would start again at version 1.
 */
const prescriptions = new WeakMap<Person, Prescription>()

export function prescriptionOf(person: Person): Prescription {
  const stage = person.inProject ? 'prescribed' : 'scalesMissing'
  // The stage worked out above counts only at the first call. Later calls find the stored one,
  // even if inProject has changed since. The stored object itself is returned, so what a caller
  // sets in it stays.
  const prescription = prescriptions.get(person) ?? { stage, version: 1, isSeen: true }
  prescriptions.set(person, prescription)
  return prescription
}

const news: Record<PrescriptionStage, string> = {
  scalesMissing: '需要先填写量表。',
  inReview: '正在审核，请稍候。',
  prescribed: '已更新。',
}

export function changePrescriptions(state: State, stage: PrescriptionStage): void {
  for (const person of state.persons.filter(({ inProject }) => inProject)) {
    const { version } = prescriptionOf(person)
    // Reading first gives a version to count from: somebody never asked about goes from 1 to 2. A
    // new object replaces the old one, so one fetched earlier doesn't change.
    prescriptions.set(person, { stage, version: version + 1, isSeen: false })
    sendMessage(state, userBy(state, person.user_id)!, {
      title: '康复处方',
      content: `${person.name}的康复处方${news[stage]}`,
      about: stage === 'prescribed' ? [2, 29, { prescription_id: 1 }] : [2, 75],
    })
  }
}

interface Task extends Fields {
  planConfig: { id: number; key: string; name: string; config: unknown; video_url: unknown }
}

interface Duty {
  task: Task
  /** How much of it makes a day: breaths, minutes along a video, seconds of vibration or how often. */
  due: number
}

const videos = (...at: number[]) =>
  at.map((index) => exerciseVideos[index]!).map(({ name, url }) => ({ name, url }))

const free = (name: string, unit: string) => ({ name, unit, values: '' })
/**
 * Values count from 1 in the order of the selects, so a difficult of 2 below means 容易.
 */
const choice = (name: string, ...selects: string[]) => ({
  name,
  selects,
  values: selects.map((_, at) => at + 1),
})
const training = {
  trainType: choice('训练模式', '自动', '手动'),
  difficult: choice('训练难度', '很容易', '容易', '适中', '困难', '很困难'),
  pload: free('训练阻抗', 'cmH2O'),
  times: free('训练次数', '次'),
}
const exercise = { times: free('训练组数', '组'), count: free('每组时长', '分钟') }

/** A day's tasks, one of each kind. */
export function dutiesOf({ version }: Prescription): { tasks: Duty[]; treatment: Duty[] } {
  const breaths = 5 + version
  const duty = (
    due: number,
    key: string,
    name: string,
    config: unknown,
    values: Fields,
    video_url: unknown = '',
  ) => {
    // The key's letters are summed, so it keeps its id, between 700 and 796: model_3 sums to 675,
    // 675 % 97 is 93, the id 793. Keys with the same letters in another order would collide.
    const id = 700 + ([...key].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % 97)
    return { due, task: { planConfig: { id, key, name, config, video_url }, ...values } }
  }
  // The second task has the shape of the first but carries its config and values as texts, so a
  // reader must take both. For 有氧运动 the due 6 is 2 groups of 3 minutes.
  return {
    tasks: [
      duty(breaths, 'model_3', '吸气训练', training, {
        trainType: 1,
        difficult: 2,
        pload: 15,
        model: 3,
        times: breaths,
      }),
      duty(breaths, 'model_4', '呼气训练', JSON.stringify(training), {
        trainType: '2',
        difficult: '3',
        pload: '12',
        model: '4',
        times: String(breaths),
      }),
      duty(1, 'model_1', '吸气肺功能测试', { times: free('测试次数', '次') }, { times: 1 }),
      duty(1, 'model_2', '呼气肺功能测试', { times: free('测试次数', '次') }, { times: 1 }),
      duty(1, 'model_5', '热身操', exercise, { times: 1, count: 1 }, videos(0)),
      duty(
        6,
        'model_6',
        '有氧运动',
        {
          ...exercise,
          place: { ...choice('训练地点', '室内', '户外'), id: 5, radio: 1 },
          distance: { ...free('步行距离', '米'), id: 6, hide: '5_1' },
        },
        { times: 2, count: 3, place: 1, distance: 800 },
        videos(1, 2),
      ),
      duty(1, 'model_7', '缩唇呼吸', { times: free('训练次数', '次') }, { times: 10 }),
      duty(1, 'model_8', '上肢力量训练', exercise, {
        times: 2,
        count: 5,
        remark: '双手各持一瓶水，缓慢上举，感到气短时休息',
      }),
      duty(1, 'model_20', '健康宣教', {}, {}),
    ],
    treatment: [
      duty(
        60,
        'model_treat_3',
        '气道廓清',
        { level: free('阻力级别', '级') },
        { trainType: 1, level: 2, f: '0' },
      ),
    ],
  }
}
