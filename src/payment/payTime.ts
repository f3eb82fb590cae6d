import { onVisibilityChange } from '../platform/visibility'
import type { BaseModel } from '../ui/BaseModel'

/** The moment until which an order can be paid. The back end tells how long that is from now: "1小时30分钟", "29分钟". */
export function payableUntil(timeLeft = '', now = Date.now()): number | undefined {
  const [, hours = 0, minutes] = /^\s*(?:(\d+)\s*小时)?\s*(\d+)\s*分钟?\s*$/.exec(timeLeft) ?? []
  return minutes === undefined ? undefined : now + (Number(hours) * 60 + Number(minutes)) * 60_000
}

const LOADS_EVERY = 10_000

/**
 * Loads orders anew whose time to pay is known: when the user comes back to the app, for they may have paid in a window that
 * was left open, and once that time has run out. The back end counts whole minutes and may not know yet: then it's asked
 * again now and then.
 */
export function reloadUnpaid(
  model: BaseModel,
  deadlines: () => readonly (number | undefined)[],
  reload: () => void,
) {
  let loaded = 0
  const reloadFor = (isDue: (deadline: number) => boolean) => {
    if (!deadlines().some((deadline) => deadline !== undefined && isDue(deadline))) return
    loaded = Date.now()
    reload()
  }
  model.every(1000, () => {
    const now = Date.now()
    if (now - loaded >= LOADS_EVERY) reloadFor((deadline) => deadline <= now)
  })
  model.own(onVisibilityChange((hidden) => hidden || reloadFor(() => true)))
}
