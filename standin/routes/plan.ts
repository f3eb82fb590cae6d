/*
 * Gives each person in rehabilitation a daily plan and works out how much of it was done. planOf
 * makes a plan at the first request and keeps it in `plans`, so later requests change the same
 * object. Nearly all figures take one path: amountDone finds the raw amount, onDay measures it
 * against what is due, tasksOn gathers a day, and completionOf turns the day into a percentage.
 * That percentage decides the reward and the weekly comparison. Dates are compared as texts, which
 * works because they are written year first with fixed widths.
 */
import { isTraining } from '../../src/measure/breath'
import { dateOf, localDate } from '../../src/platform/dates'
import type { Api } from '../api'
import { changeBeans } from '../beans'
import { dayBefore } from '../days'
import { type Fields, text, wholeNumber } from '../fields'
import { personOf, reportsOf, testsOf } from '../health/reports'
import { fail, ok } from '../reply'
import type { Person } from '../state'
import { testSummary } from './overview'

/**
 * Percent of a day's tasks that earns the reward. With all seven tasks active, 4 done give 57 and
 * miss it, while 5 give 71.
 */
const THRESHOLD = 60
const POINTS = 10
const people = 12_860

/** A task of somebody's plan. `num` counts what is due on a day; for the type 4 it's the `target` in `params`. */
interface Task {
  id: number
  plan_setting_id: number
  /**
   * The template the task came from. The person's own amount and target are in `num` and `params`
   * beside it, so editing leaves the template alone.
   */
  setting: Fields & { plan_type: number; num: number; params: Fields }
  num: number
  params: { target: string; first_open: number }
  daily_reminder_status: number
  daily_reminder_time: string
  status: number
}

interface Plan {
  tasks: Task[]
  remind: number
  /** By task and date. */
  done: Map<string, number>
  /** Types of tasks whose explanation the person has been sent to. */
  explained: Set<number>
  /** The last day whose reward was paid. */
  collected?: string
}

/** The small tasks of each day for whoever is in rehabilitation, and their rewards. */
export function planRoutes(api: Api): void {
  const { state } = api
  const plans = new Map<number, Plan>()
  // The day on which the routes were set up. Before it nobody could have marked anything, so
  // amountDone makes up a history for those days.
  const began = localDate()

  const planOf = (person: Person | undefined) => {
    // Whoever isn't in the project has no plan, and each route has to deal with undefined.
    if (!person?.inProject) return undefined
    const plan = plans.get(person.id) ?? newPlan(person)
    plans.set(person.id, plan)
    return plan
  }
  const newPlan = (person: Person): Plan => ({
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

  /** Trainings count by themselves. Before the person used the app, they did nearly everything but what they forgot yesterday. */
  const amountDone = (person: Person, plan: Plan, { id, num, setting }: Task, date: string) => {
    // Counted from the reports of that date, so a mark in `done` has no effect on this type.
    if (setting.plan_type === 1) {
      return reportsOf(state, person).filter(({ model, time }) => isTraining(model) && dateOf(time) === date)
        .length
    }
    const known = plan.done.get(`${id} ${date}`)
    // A recorded amount wins even for a day before `began`. That lets a late mark for yesterday
    // replace the made-up one. From `began` on, a day without a mark counts as 0.
    if (known !== undefined || date >= began) return known ?? 0
    // Yesterday the types from 5 up were forgotten, which leaves something to mark late. On older
    // days it depends on id and day of the month: task 12 is forgotten on the 8th, as 12 + 8 = 20
    // divides by 5, but done on the 9th.
    const forgot =
      date === localDate(dayBefore(1)) ? setting.plan_type >= 5 : (id + wholeNumber(date.slice(-2))) % 5 === 0
    return forgot ? 0 : dueOf({ num, setting })
  }

  const onDay = (person: Person, plan: Plan, task: Task, date: string) => {
    const due = dueOf(task)
    // Capped at what is due, so three trainings where two are due show as 2 of 2.
    const done = Math.min(due, amountDone(person, plan, task, date))
    return { ...task, plan_complete_num: done, plan_should_num: due, is_complete: done >= due ? 1 : 2 }
  }
  // Goes by the present status, also for past dates: switching a task off takes it out of earlier
  // days as well.
  const tasksOn = (person: Person, plan: Plan, date: string) =>
    plan.tasks.filter(({ status }) => status === 1).map((task) => onDay(person, plan, task, date))

  api.get('plan/user/list', ({ data }) => {
    const person = personOf(state, data.jzrid)
    const plan = planOf(person)
    const tasks = plan ? tasksOn(person!, plan, text(data.plan_date)) : []
    return ok({
      total: tasks.length,
      per_page: 20,
      current_page: 1,
      last_page: 1,
      data: tasks,
      main_remind_status: plan?.remind ?? 2,
      plan_total_number: people,
    })
  })

  /** The last days and the next ones. Opening the page collects what was earned. */
  api.get('plan/user/completion', ({ data, user }) => {
    const person = personOf(state, data.jzrid)
    const plan = planOf(person)
    if (!plan) return ok({ data: [], finished: THRESHOLD })
    const today = localDate()
    // Negative offsets are the days to come, so the list runs from four days ago to the day after
    // tomorrow.
    const days = [4, 3, 2, 1, 0, -1, -2].map(dayBefore).map((day) => {
      const date = localDate(day)
      const completion = date > today ? 0 : completionOf(tasksOn(person!, plan, date))
      // Today never counts as earned yet, however much is done. Its reward can be collected
      // tomorrow.
      const isEarned = date < today && completion >= THRESHOLD
      // Earlier rewards are paid, or lost.
      if (isEarned && date === localDate(dayBefore(1)) && plan.collected !== date) {
        // Set along with the payment, so that opening the page again the same day pays nothing
        // more. One date is enough, because only yesterday is ever paid.
        plan.collected = date
        changeBeans(user, POINTS, '完成每日计划')
      }
      return {
        plan_date_date: date,
        day_text: day.toLocaleDateString('zh-CN', { weekday: 'short' }),
        is_now: date === today ? 1 : 0,
        jifen: POINTS,
        completion,
        is_rewards: isEarned ? 1 : 0,
      }
    })
    return ok({ data: days, finished: THRESHOLD })
  })

  /** How the last seven days went, against the seven before them. */
  api.get('plan/weekly', ({ data }) => {
    const person = personOf(state, data.jzrid)
    if (!person) return ok({})
    const plan = planOf(person)
    const [test] = testsOf(reportsOf(state, person))
    // Spreading undefined adds nothing, so `weekly` or `test_data` is absent when there is no plan
    // or no test.
    return ok({
      ...(plan && { weekly: weekOf(person, plan) }),
      ...(test && { test_data: testSummary(test, person) }),
    })
  })

  const weekOf = (person: Person, plan: Plan) => {
    // Seven days counted backwards, beginning the given number of days ago: 0 covers today to six
    // days ago, 7 covers seven to thirteen days ago.
    const weekBefore = (daysAgo: number) =>
      Array.from({ length: 7 }, (_, at) => tasksOn(person, plan, localDate(dayBefore(daysAgo + at))))
    const week = weekBefore(0)
    const average = (days: DayTask[][]) =>
      Math.round(days.reduce((sum, tasks) => sum + completionOf(tasks), 0) / days.length)
    // `lifting` is a difference in percentage points, negative when this week went worse: 57 after
    // 71 gives -14. The tasks of week[0] stand for the whole week, as tasksOn picks the same ones
    // for each date.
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

  // The app sends only the id of a task here, so every plan is searched. Ids come from
  // state.nextId, and a task can be found only once planOf has made its plan.
  const taskOf = (id: unknown) => {
    for (const [personId, plan] of plans) {
      const task = plan.tasks.find((task) => task.id === wholeNumber(id))
      if (task) return { person: personOf(state, personId)!, plan, task }
    }
    return undefined
  }

  api.get('plan/user/info', ({ data }) => {
    const found = taskOf(data.id)
    if (!found) return fail('计划不存在')
    const { person, plan, task } = found
    task.params.first_open = 0
    const { setting } = task
    // The space after the id keeps task 1 from also matching the keys of task 12. Days are
    // measured by the amount due now, so raising `num` can lower this count.
    const kept = [...plan.done].filter(
      ([key, amount]) => key.startsWith(`${task.id} `) && amount >= dueOf(task),
    )
    return ok({
      ...onDay(person, plan, task, text(data.plan_date)),
      plan_complete_day: 12 + kept.length,
      setting,
    })
  })

  api.get('plan/complete', ({ data }) => {
    const found = taskOf(data.id)
    if (!found) return fail('计划不存在')
    const isLate = ['1', 'true'].includes(text(data.is_sign))
    const date = text(data.plan_date) || localDate()
    // A late mark must name yesterday's date. Without a date today is assumed, and a late mark is
    // then refused.
    if (date !== localDate(dayBefore(isLate ? 1 : 0))) return fail('只能为今天打卡，或为昨天补签')
    const { person, plan, task } = found
    // Type 9 goes up by one per call: with 3 due, three calls store 1, 2 and 3. onDay caps what it
    // reads, so further calls never store more than 4.
    const { plan_complete_num: done } = onDay(person, plan, task, date)
    // What is counted takes several times, a target is reached at once.
    plan.done.set(`${task.id} ${date}`, task.setting.plan_type === 9 ? done + 1 : dueOf(task))
    return ok()
  })

  api.get('plan/user/isalert', ({ data }) => {
    const plan = planOf(personOf(state, data.jzrid))
    const type = wholeNumber(data.plan_type)
    // Must be worked out before the type is added below, or the answer would always be 0. So the
    // app is sent to each explanation once per plan.
    const isNew = !!plan && !plan.explained.has(type)
    plan?.explained.add(type)
    return ok({ is_alert: isNew ? 1 : 0 })
  })

  api.post('plan/user/switchremind', ({ data }) => {
    const plan = planOf(personOf(state, data.jzrid))
    if (!plan) return fail('暂无计划')
    plan.remind = wholeNumber(data.daily_reminder_status)
    return ok()
  })

  api.get('plan/user/editlist', ({ data }) => {
    // Includes the tasks that are switched off, unlike the daily list, so that they can be
    // switched on again.
    const { tasks = [] } = planOf(personOf(state, data.jzrid)) ?? {}
    return ok({
      data: tasks.map(({ setting, params, ...task }) => ({
        ...task,
        plan_name: setting.plan_name,
        plan_type: setting.plan_type,
        params: { ...setting.params, ...params },
      })),
    })
  })

  api.post('plan/user/edit', ({ data }) => {
    const { tasks = [] } = planOf(personOf(state, data.jzrid)) ?? {}
    const edited: Task[] = JSON.parse(text(data.data))
    // A plan with no active task would leave completionOf dividing by zero.
    if (!edited.some(({ status }) => status === 1)) return fail('至少要有一个锻炼计划')
    for (const { id, num, params, status, daily_reminder_status, daily_reminder_time } of edited) {
      const task = tasks.find((task) => task.id === id)
      if (!task) return fail('计划不存在')
      Object.assign(task, { num, status, daily_reminder_status, daily_reminder_time })
      // The app sends the target that was chosen as a number.
      task.params.target = text(params.target)
    }
    return ok()
  })

  api.post('plan/leavemessage', ({ data }) => (text(data.content) ? ok() : fail('请输入内容')))

  api.post('appcommon/share/content', () => ok({ share_img: 'images/share/一起锻炼.png' }))
}

/**
 * A task as onDay returns it for one date.
 */
type DayTask = Task & { plan_complete_num: number; is_complete: number }

/** How much of a day's tasks is done, in percent. */
const completionOf = (tasks: DayTask[]) =>
  Math.round((100 * tasks.filter(({ is_complete }) => is_complete === 1).length) / tasks.length)

/**
 * For type 4 the target is reached or not, so one mark completes it whatever `num` says.
 */
const dueOf = ({ num, setting }: Pick<Task, 'num' | 'setting'>) => (setting.plan_type === 4 ? 1 : num)

/**
 * Templates in the order in which each new plan lists them. Their position gives plan_setting_id,
 * so moving an entry changes those ids.
 */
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
