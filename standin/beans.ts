import { localTime } from '../src/platform/dates'
import { text } from './fields'
import type { User } from './state'

interface BeanChange {
  title: string
  amount: number
  time: string
  isTask: boolean
}

/** What every account begins with. */
export const WELCOME_BEANS = 120

const kept = new WeakMap<User, BeanChange[]>()

/** What has changed a user's beans, the newest first. */
export function beanChangesOf(user: User): BeanChange[] {
  const welcome = { title: '新用户注册', amount: WELCOME_BEANS, isTask: false }
  const changes = kept.get(user) ?? [{ ...welcome, time: text(user.profile.registerDate) }]
  kept.set(user, changes)
  return changes
}

/** Pays beans, or takes them where the amount is negative. Answers false where the user hasn't as many. */
export function changeBeans(
  user: User,
  amount: number,
  title: string,
  isTask = false,
  time = new Date(),
): boolean {
  const balance = Number(user.profile.jifen ?? 0) + amount
  if (balance < 0) return false
  if (amount === 0) return true
  user.profile.jifen = balance
  beanChangesOf(user).unshift({ title, amount, time: localTime(time), isTask })
  return true
}
