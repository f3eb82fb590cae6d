/*
 * Serves the daily tasks of a rehabilitation plan: listing and editing them, marking them done,
 * and paying beans for days that were kept. The handlers look up the plan by person or the task by
 * its id and change those objects directly, so a later request sees the result. What was done is
 * kept in `plan.done` under the task's id and the date; `plan/complete` writes it, and the task
 * details count the days from it. Two of the GET requests also change state when they are merely
 * opened: completion pays rewards, and the details clear `first_open`.
 */
import { localDate } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { changeBeans } from '../../beans'
import { dayBefore } from '../../days'
import { text, wholeNumber } from '../../fields'
import {
  completionOf,
  dueOf,
  findTask,
  onDay,
  planOf,
  type Task,
  tasksOn,
  weekOf,
} from '../../health/dailyPlans'
import { personOf, reportsOf, testsOf } from '../../health/reports'
import { fail, ok } from '../../reply'
import { testSummary } from './overview'

/**
 * The completion from which a day counts as kept; exactly 60 is enough.
 */
const THRESHOLD = 60
const POINTS = 10
const people = 12_860

/** The small tasks of each day for whoever is in rehabilitation, and their rewards. */
export function planRoutes(api: Api): void {
  const { state } = api

  api.get('plan/user/list', ({ data }) => {
    const plan = planOf(state, data.jzrid)
    const tasks = plan ? tasksOn(state, plan, text(data.plan_date)) : []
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
    const plan = planOf(state, data.jzrid)
    if (!plan) return ok({ data: [], finished: THRESHOLD })
    const today = localDate()
    // Negative numbers are days ahead, so the row runs from four days ago to the day after
    // tomorrow. The dates are compared as text below, which needs a format that sorts like the
    // calendar.
    const days = [4, 3, 2, 1, 0, -1, -2].map(dayBefore).map((day) => {
      const date = localDate(day)
      const completion = date > today ? 0 : completionOf(tasksOn(state, plan, date))
      // Today is never earned yet, even when all is done; its reward comes when the page is opened
      // tomorrow.
      const isEarned = date < today && completion >= THRESHOLD
      // Earlier rewards are paid, or lost.
      if (isEarned && date === localDate(dayBefore(1)) && plan.collected !== date) {
        // Noting the date is what keeps a second opening of the page from paying again.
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

  api.get('plan/weekly', ({ data }) => {
    const person = personOf(state, data.jzrid)
    // Nobody found gives an empty answer here, not a failure. Plan and test are likewise left out
    // when there is none.
    if (!person) return ok({})
    const plan = planOf(state, person.id)
    const [test] = testsOf(reportsOf(state, person))
    return ok({
      ...(plan && { weekly: weekOf(state, plan) }),
      ...(test && { test_data: testSummary(test, person) }),
    })
  })

  api.get('plan/user/info', ({ data }) => {
    const found = findTask(state, data.id)
    if (!found) return fail('计划不存在')
    const { plan, task } = found
    task.params.first_open = 0
    const { setting } = task
    // The space after the id matters: without it, task 1 would also match the keys of task 12.
    // Days on which less than the due amount was done don't count.
    const kept = [...plan.done].filter(
      ([key, amount]) => key.startsWith(`${task.id} `) && amount >= dueOf(task),
    )
    return ok({
      ...onDay(state, plan, task, text(data.plan_date)),
      plan_complete_day: 12 + kept.length,
      setting,
    })
  })

  api.get('plan/complete', ({ data }) => {
    const found = findTask(state, data.id)
    if (!found) return fail('计划不存在')
    const isLate = ['1', 'true'].includes(text(data.is_sign))
    const date = text(data.plan_date) || localDate()
    // Exactly one date is accepted: yesterday for a late entry, today otherwise. As an empty date
    // means today, a late entry has to name its day.
    if (date !== localDate(dayBefore(isLate ? 1 : 0))) return fail('只能为今天打卡，或为昨天补签')
    const { plan, task } = found
    // With 2 done so far, a task of type 9 is stored as 3. The others are set to the due amount,
    // so confirming them again changes nothing.
    const { plan_complete_num: done } = onDay(state, plan, task, date)
    // What is counted takes several times, a target is reached at once.
    plan.done.set(`${task.id} ${date}`, task.setting.plan_type === 9 ? done + 1 : dueOf(task))
    return ok()
  })

  api.get('plan/user/isalert', ({ data }) => {
    const plan = planOf(state, data.jzrid)
    const type = wholeNumber(data.plan_type)
    // Has to be read before the type is added in the next step, or nothing would ever be new. Each
    // type is thus announced once per plan, and never without a plan.
    const isNew = !!plan && !plan.explained.has(type)
    plan?.explained.add(type)
    return ok({ is_alert: isNew ? 1 : 0 })
  })

  api.post('plan/user/switchremind', ({ data }) => {
    const plan = planOf(state, data.jzrid)
    if (!plan) return fail('暂无计划')
    plan.remind = wholeNumber(data.daily_reminder_status)
    return ok()
  })

  api.get('plan/user/editlist', ({ data }) => {
    const { tasks = [] } = planOf(state, data.jzrid) ?? {}
    // The task's own parameters are spread last and win over those of its setting.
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
    const { tasks = [] } = planOf(state, data.jzrid) ?? {}
    const edited: Task[] = JSON.parse(text(data.data))
    // Checked before the loop, so a list with every task switched off changes nothing.
    if (!edited.some(({ status }) => status === 1)) return fail('至少要有一个锻炼计划')
    for (const { id, num, params, status, daily_reminder_status, daily_reminder_time } of edited) {
      const task = tasks.find((task) => task.id === id)
      if (!task) return fail('计划不存在')
      // Only these four fields and the target are taken over; whatever else the app sends with a
      // task is ignored.
      Object.assign(task, { num, status, daily_reminder_status, daily_reminder_time })
      // The app sends the target that was chosen as a number.
      task.params.target = text(params.target)
    }
    return ok()
  })

  api.post('plan/leavemessage', ({ data }) => (text(data.content) ? ok() : fail('请输入内容')))

  api.post('appcommon/share/content', () => ok({ share_img: 'images/share/一起锻炼.png' }))
}
