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

/** Connects this one of the trainers that have been found. The page that asked for one then comes back, or the next one. */
export const chooseTrainer = (page: Page, name = 'WC01230001') =>
  quickly(page, async () => {
    await page.getByRole('button', { name }).click()
    await page.getByRole('heading', { name: '设备绑定' }).waitFor({ state: 'detached' })
  })

/** From the home page to the first breath of a test, on a trainer that has yet to be connected. */
export async function beginTest(page: Page, name: string) {
  await page.getByRole('button', { name: '呼吸检测' }).click()
  await page.getByRole('button', { name }).click()
  await chooseTrainer(page)
}

declare global {
  interface Window {
    setPace?: (pace: number) => void
  }
}

interface Timer {
  id: number
  due: number
  period?: number
  ring: () => void
}

/** Runs in the browser. */
function setPace(pace: number) {
  window.setPace ??= replaceClocks()
  window.setPace(pace)

  /**
   * Timers ring one after the other, and each finds its own time on the clocks. On a busy machine time passes slower: the
   * app sees everything happen as in life.
   */
  function replaceClocks() {
    const { setTimeout, clearTimeout, requestAnimationFrame } = window
    const realTime = performance.now.bind(performance)
    const epoch = Date.now() - realTime()
    const timers: Timer[] = []
    // Far from those that the page already has.
    let lastId = 1e9
    let pace = 1
    let start = { real: realTime(), time: realTime() }

    const passed = () => start.time + (realTime() - start.real) * pace
    const now = () => Math.min(passed(), timers[0]?.due ?? Infinity)
    const goOnFrom = (time: number) => {
      start = { real: realTime(), time }
    }

    function add(timer: Timer) {
      timers.push(timer)
      timers.sort((one, other) => one.due - other.due)
      return timer.id
    }

    function remove(id?: number) {
      const at = timers.findIndex((timer) => timer.id === id)
      if (at < 0) clearTimeout(id)
      else timers.splice(at, 1)
    }

    function ringFirst() {
      const timer = timers.shift()!
      if (timer.period) add({ ...timer, due: timer.due + timer.period })
      timer.ring()
    }

    async function run() {
      for (;;) {
        const left = (timers[0]?.due ?? Infinity) - passed()
        if (left > 0) await new Promise((wake) => setTimeout(wake, Math.min(4, left / pace)))
        else {
          if (left < -100) goOnFrom(timers[0]!.due)
          try {
            ringFirst()
          } catch (error) {
            reportError(error)
          }
          await scheduler.postTask(() => {})
        }
      }
    }
    void run()

    performance.now = now
    const set =
      (period?: (delay: number) => number) =>
      (ring: (...values: unknown[]) => void, delay = 0, ...values: unknown[]) =>
        add({ id: ++lastId, due: now() + delay, period: period?.(delay), ring: () => ring(...values) })
    Object.assign(window, {
      Date: class extends Date {
        constructor(...parts: unknown[]) {
          super(...((parts.length ? parts : [epoch + now()]) as []))
        }
        static override now = () => Math.floor(epoch + now())
      },
      setTimeout: set(),
      setInterval: set((delay) => Math.max(4, delay)),
      clearTimeout: remove,
      clearInterval: remove,
      requestAnimationFrame: (draw: FrameRequestCallback) => requestAnimationFrame(() => draw(now())),
    })
    return (next: number) => {
      goOnFrom(now())
      pace = next
    }
  }
}
