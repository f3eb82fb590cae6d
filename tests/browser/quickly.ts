import type { Page } from 'playwright-core'

/**
 * Until this is done, ten seconds on the page pass in one: breaths, holds, countdowns and all else that waits for its time.
 * What the back end answers and what is played takes as long as ever, and notices are gone before anybody has read them.
 */
export async function quickly<T>(page: Page, work: () => Promise<T>): Promise<T> {
  await page.evaluate(setPace, 10)
  const answer = await work()
  await page.evaluate(setPace, 1)
  return answer
}

/** The same until the page shows this text, be it only for a moment. */
export async function quicklyUntil(page: Page, text: string) {
  await page.evaluate(setPace, 10)
  await page.evaluate(async (text) => {
    while (!document.querySelector('#app')!.textContent.includes(text))
      await new Promise((wake) => setTimeout(wake, 50))
    window.setPace!(1)
  }, text)
}

declare global {
  interface Window {
    setPace?: (pace: number) => void
  }
}

/** Runs in the browser. */
function setPace(pace: number) {
  window.setPace ??= replaceClocks()
  window.setPace(pace)

  /**
   * What waits for its time gets it one after the other, and finds its own time on the clocks. On a busy machine time passes
   * slower: the app sees everything happen as in life.
   */
  function replaceClocks() {
    const FRAME = 16
    const { setTimeout, clearTimeout, cancelAnimationFrame } = window
    const realTime = performance.now.bind(performance)
    const epoch = Date.now() - realTime()
    const waiting: { id: number; due: number; period?: number; ring: () => void }[] = []
    // Far from what already waits on the page.
    let lastId = 1e9
    let pace = 1
    let start = { real: realTime(), time: realTime() }

    const passed = () => start.time + (realTime() - start.real) * pace
    const now = () => Math.min(passed(), waiting[0]?.due ?? Infinity)
    const goOnFrom = (time: number) => {
      start = { real: realTime(), time }
    }

    function wait(ring: () => void, delay: number, period?: number, id = ++lastId) {
      waiting.push({ id, due: now() + delay, period, ring })
      waiting.sort((one, other) => one.due - other.due)
      return id
    }

    const orElse = (cancel: (id: number) => void) => (id: number) => {
      const at = waiting.findIndex((one) => one.id === id)
      if (at < 0) cancel(id)
      else waiting.splice(at, 1)
    }

    async function pass() {
      for (;;) {
        const left = (waiting[0]?.due ?? Infinity) - passed()
        if (left > 0) {
          await new Promise((wake) => setTimeout(wake, Math.min(4, left / pace)))
          continue
        }
        const { id, due, period, ring } = waiting[0]!
        if (left < -100) goOnFrom(due)
        if (period) wait(ring, period, period, id)
        waiting.shift()
        try {
          ring()
        } catch (error) {
          reportError(error)
        }
        await scheduler.postTask(() => {})
      }
    }
    void pass()

    type Ring = (...values: unknown[]) => void
    performance.now = now
    Object.assign(window, {
      Date: class extends Date {
        constructor(...parts: unknown[]) {
          super(...((parts.length ? parts : [epoch + now()]) as []))
        }
        static override now = () => Math.floor(epoch + now())
      },
      setTimeout: (ring: Ring, delay = 0, ...values: unknown[]) => wait(() => ring(...values), delay),
      setInterval: (ring: Ring, delay = 0, ...values: unknown[]) =>
        wait(() => ring(...values), delay, Math.max(4, delay)),
      requestAnimationFrame: (draw: FrameRequestCallback) => wait(() => draw(now()), FRAME - (now() % FRAME)),
      clearTimeout: orElse(clearTimeout),
      clearInterval: orElse(clearTimeout),
      cancelAnimationFrame: orElse(cancelAnimationFrame),
    })
    return (next: number) => {
      goOnFrom(now())
      pace = next
    }
  }
}
