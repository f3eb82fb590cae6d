import { localTime } from '../src/platform/dates'
import type { State, User } from './state'

export interface BeanChange {
  title: string
  amount: number
  time: string
  isTask: boolean
}

const kept = new WeakMap<State, Map<User, BeanChange[]>>()

/** What has changed a user's beans, the newest first. */
export function beanChangesOf(state: State, user: User): BeanChange[] {
  const all = kept.get(state) ?? new Map<User, BeanChange[]>()
  kept.set(state, all)
  const changes = all.get(user) ?? []
  all.set(user, changes)
  return changes
}

/** Pays beans, or takes them where the amount is negative. Answers false where the user hasn't as many. */
export function changeBeans(
  state: State,
  user: User,
  amount: number,
  title: string,
  isTask = false,
): boolean {
  const balance = Number(user.profile.jifen ?? 0) + amount
  if (balance < 0) return false
  if (amount === 0) return true
  user.profile.jifen = balance
  beanChangesOf(state, user).unshift({ title, amount, time: localTime(new Date()), isTask })
  return true
}
