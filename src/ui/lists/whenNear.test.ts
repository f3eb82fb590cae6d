/*
 * Puts a fake `IntersectionObserver` in place and calls its callback by hand, to check when
 * `whenNear` runs its action.
 */
import { expect, test, vi } from 'vitest'
import { whenNear } from './whenNear'

test('an element that came into view while the phone was busy is not missed', () => {
  const watchers: IntersectionObserverCallback[] = []
  class Watcher {
    observe = vi.fn()
    constructor(tell: IntersectionObserverCallback) {
      watchers.push(tell)
    }
  }
  vi.stubGlobal('IntersectionObserver', Watcher)
  const run = vi.fn()
  whenNear(run)({ closest: () => null } as unknown as Element)
  const tell = (...moments: boolean[]) =>
    watchers[0]!(
      moments.map((isIntersecting) => ({ isIntersecting }) as IntersectionObserverEntry),
      {} as IntersectionObserver,
    )
  tell(false)
  expect(run).not.toHaveBeenCalled()
  // Both moments arrive in one call: looking at the first alone would miss the element, and two in
  // view would still run it once.
  tell(false, true)
  expect(run).toHaveBeenCalledOnce()
})
