import { isTraining } from '../../src/measure/breath'
import { dateOf, localDate } from '../../src/platform/dates'
import { dayBefore } from '../days'
import { type Fields, text, wholeNumber } from '../fields'
import type { Person, State } from '../state'
import { personOf, reportsOf } from './reports'

/** A task of somebody's plan. `num` counts what is due on a day; for the type 4 it's the `target` in `params`. */
export interface Task {
  id: number
  plan_setting_id: number
  setting: Fields & { plan_type: number; num: number; params: Fields }
  num: number
  params: { target: string; first_open: number }
  daily_reminder_status: number
  daily_reminder_time: string
  status: number
}

interface Plan {
  person: Person
  /** Before that day nobody has asked for it. */
  began: string
  tasks: Task[]
  remind: number
  /** By task and date. */
  done: Map<string, number>
  /** Types of tasks whose explanation the person has been sent to. */
  explained: Set<number>
  /** The last day whose reward was paid. */
  collected?: string
}

const plans = new WeakMap<Person, Plan>()

/** The plan of the person with this id. Only who is in rehabilitation has one. */
export function planOf(state: State, personId: unknown): Plan | undefined {
  const person = personOf(state, personId)
  if (!person?.inProject) return undefined
  const plan = plans.get(person) ?? newPlan(state, person)
  plans.set(person, plan)
  return plan
}

const newPlan = (state: State, person: Person): Plan => ({
  person,
  began: localDate(),
  tasks: settings.map((setting, at) => ({
    id: state.nextId(),
    plan_setting_id: at + 1,
    jzrid: person.id,
    setting: { id: at + 1, status: 1, ...setting },
    num: setting.num,
    params: { target: text(setting.params.target), first_open: 1 },
    daily_reminder_status: 2,
    daily_reminder_time: setting.daily_reminder_time,
    status: 1,
  })),
  remind: 2,
  done: new Map(),
  explained: new Set(),
})

/** The task with this id, and whose it is. */
export function findTask(state: State, id: unknown): { plan: Plan; task: Task } | undefined {
  for (const person of state.persons) {
    const plan = plans.get(person)
    const task = plan?.tasks.find((task) => task.id === wholeNumber(id))
    if (task) return { plan: plan!, task }
  }
  return undefined
}

/** Trainings count by themselves. Before the person used the app, they did nearly everything but what they forgot yesterday. */
function amountDone(state: State, { person, done, began }: Plan, task: Task, date: string): number {
  const { id, setting } = task
  if (setting.plan_type === 1) {
    return reportsOf(state, person).filter(({ model, time }) => isTraining(model) && dateOf(time) === date)
      .length
  }
  const known = done.get(`${id} ${date}`)
  if (known !== undefined || date >= began) return known ?? 0
  const forgot =
    date === localDate(dayBefore(1)) ? setting.plan_type >= 5 : (id + wholeNumber(date.slice(-2))) % 5 === 0
  return forgot ? 0 : dueOf(task)
}

export type DayTask = ReturnType<typeof onDay>

/** A task with what was done of it on a day. */
export function onDay(state: State, plan: Plan, task: Task, date: string) {
  const due = dueOf(task)
  const done = Math.min(due, amountDone(state, plan, task, date))
  return { ...task, plan_complete_num: done, plan_should_num: due, is_complete: done >= due ? 1 : 2 }
}

export const tasksOn = (state: State, plan: Plan, date: string): DayTask[] =>
  plan.tasks.filter(({ status }) => status === 1).map((task) => onDay(state, plan, task, date))

/** How much of a day's tasks is done, in percent. */
export const completionOf = (tasks: DayTask[]) =>
  Math.round((100 * tasks.filter(({ is_complete }) => is_complete === 1).length) / tasks.length)

export const dueOf = ({ num, setting }: Task) => (setting.plan_type === 4 ? 1 : num)

/** How the last seven days went, against the seven before them. */
export function weekOf(state: State, plan: Plan) {
  const weekBefore = (daysAgo: number) =>
    Array.from({ length: 7 }, (_, at) => tasksOn(state, plan, localDate(dayBefore(daysAgo + at))))
  const week = weekBefore(0)
  const average = (days: DayTask[][]) =>
    Math.round(days.reduce((sum, tasks) => sum + completionOf(tasks), 0) / days.length)
  return {
    day: week.length,
    completion: average(week),
    lifting: average(week) - average(weekBefore(7)),
    pie_data: week[0]!.map(({ id, setting }) => ({
      name: setting.plan_name,
      num: text(
        week
          .flat()
          .filter((task) => task.id === id)
          .reduce((sum, task) => sum + task.plan_complete_num, 0),
      ),
    })),
  }
}

const settings = [
  {
    plan_type: 1,
    plan_name: '呼吸训练',
    description: '用训练器锻炼呼吸肌',
    daily_reminder_time: '09:00',
    num: 2,
    params: { min_num: 1, max_num: 10, unit: '次' },
    video_url: '/img/films/breathing.mp4',
    video_cover_url: 'images/plan/呼吸训练.jpg',
    content:
      '<h3>为什么要训练</h3><p>呼吸肌和其他肌肉一样，越练越有力。坚持四周后，多数人走路、爬楼时会觉得轻松一些。</p><h3>怎么做</h3><ol><li>坐直，含住咬嘴，用嘴唇包紧。</li><li>用力吸气，再慢慢呼出。</li><li>感到头晕时停下来休息。</li></ol>',
  },
  {
    plan_type: 2,
    plan_name: '规律作息',
    description: '每晚按时入睡',
    daily_reminder_time: '22:00',
    num: 1,
    params: { min_num: 1, max_num: 1, unit: '次' },
    background_img: 'images/plan/规律作息.jpg',
  },
  {
    plan_type: 4,
    plan_name: '每日步行',
    description: '以能说话、不能唱歌的速度',
    daily_reminder_time: '16:30',
    num: 1,
    params: { min_num: 1000, max_num: 10_000, target: '4000', unit: '步' },
    background_img: 'images/plan/每日步行.jpg',
  },
  {
    plan_type: 5,
    plan_name: '八段锦',
    description: '跟着视频练习一遍',
    daily_reminder_time: '07:30',
    num: 1,
    params: { min_num: 1, max_num: 3, unit: '遍' },
    video_url: '/img/films/breathing.mp4',
    video_cover_url: 'images/plan/八段锦.jpg',
    content: '<p>动作要慢，配合呼吸：抬手时吸气，落手时呼气。</p><p>站不稳时可以坐在椅子上练。</p>',
  },
  {
    plan_type: 6,
    plan_name: '助眠呼吸法',
    description: '睡前让身体慢下来',
    daily_reminder_time: '21:30',
    num: 1,
    params: { min_num: 1, max_num: 3, unit: '次' },
  },
  {
    plan_type: 7,
    plan_name: '冥想观呼吸',
    description: '安静地观察一呼一吸',
    daily_reminder_time: '12:30',
    num: 1,
    params: { min_num: 1, max_num: 3, unit: '次' },
  },
  {
    plan_type: 9,
    plan_name: '喝水',
    description: '少量多次，让痰液变稀',
    daily_reminder_time: '10:00',
    num: 3,
    params: { min_num: 1, max_num: 10, unit: '杯' },
    background_img: 'images/plan/喝水.jpg',
  },
]
