import type { Locator, Page } from 'playwright-core'
import { findUnreadable, TOP_LAYER } from './look'

/** What lies behind one tap. */
export interface Stop {
  name: string
  /** How many milliseconds after the tap most of what there is to read was there. */
  readableAfter: number
  faults: string[]
}

/**
 * Answers a function that follows a way from what the app shows now: there, a look around, and back with the phone's back
 * key. Whoever asks on the way is answered. `look` finds what else is wrong there.
 */
export async function startWalk(page: Page, look = async (): Promise<string[]> => []) {
  const complaints: string[] = []
  page.on('pageerror', ({ message }) => complaints.push(message))
  page.on('console', (line) => {
    if (line.type() === 'error' || line.text().startsWith('Refused:')) complaints.push(line.text())
  })
  // Pages come and go at once.
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await page.evaluate(openEyes, TOP_LAYER)

  async function take(step: () => Promise<unknown>) {
    await page.evaluate(() => window.walker!.leave())
    await step()
    const found = await page.evaluate(() => window.walker!.arrive())
    if (found.isAsked) await take(() => page.getByRole('dialog').getByRole('button').last().click())
    return found
  }

  return async (name: string, tap: () => Promise<unknown>): Promise<Stop> => {
    complaints.length = 0
    const { readableAfter } = await take(tap)
    const faults = [...(await page.evaluate(() => window.walker!.findFaults())), ...(await look())]
    for (let steps = 0; !(await page.evaluate(() => window.walker!.isAtStart())); steps++) {
      if (steps === 3) throw new Error(`there is no way back from "${name}"`)
      await take(() => page.goBack())
    }
    return { name, readableAfter, faults: [...faults, ...complaints] }
  }
}

type Ways = [name: string, tap: () => Promise<unknown>][]

/** Opens each place from which ways lead on, and answers them with their names. */
export const places = {
  async 全部服务(page: Page): Promise<Ways> {
    await page.getByRole('button', { name: '全部服务' }).click()
    const links = page.frameLocator('iframe[title="全部服务"]').locator('nav button')
    return waysFrom(links, (link) => link.dispatchEvent('click'))
  },
  async 我的(page: Page): Promise<Ways> {
    await page.getByRole('button', { name: '我的' }).click()
    return waysFrom(page.getByRole('region', { name: '我的' }).getByRole('button'))
  },
  async 消息(page: Page): Promise<Ways> {
    await page.getByRole('button', { name: '消息' }).click()
    return waysFrom(page.getByRole('listitem').getByRole('button'))
  },
}

async function waysFrom(buttons: Locator, tap = (button: Locator) => button.click()): Promise<Ways> {
  await buttons.first().waitFor()
  // Without what changes: how many there are, and since when.
  const names = await buttons.evaluateAll((all) =>
    all.map((one) => one.ariaLabel ?? one.textContent.replace(/[\d\s:+-]/g, '')),
  )
  return names.map((name, at) => [name, () => tap(buttons.nth(at))])
}

/** Follows these ways one after the other, and tells what is wrong behind which. */
export async function follow(page: Page, ways: Ways, look = () => findUnreadable(page)): Promise<string[]> {
  const visit = await startWalk(page, look)
  const faults: string[] = []
  for (const [name, tap] of ways) {
    const stop = await visit(name, tap)
    faults.push(...stop.faults.map((fault) => `${name} ${fault}`))
  }
  return faults
}

/** Does the same in three windows at once, each with its share of the ways. */
export async function inThreeWindows(walk: (share: <T>(ways: T[]) => T[]) => Promise<string[]>) {
  const faults = [0, 1, 2].map((window) => walk((ways) => ways.filter((_, at) => at % 3 === window)))
  return (await Promise.all(faults)).flat()
}

declare global {
  interface Window {
    walker?: ReturnType<typeof openEyes>
  }
}

/** Runs in the browser. */
function openEyes(topLayer: string) {
  const PATIENCE = 20_000
  const top = () => document.querySelector(topLayer)!
  const topPage = () => [...document.querySelectorAll('#app > div > [class*="_page_"]')].at(-1)
  const notice = () => document.querySelector('#app > div > [role="status"]:last-child > :not(button)')
  const start = top()
  let left = start
  let earlierNotice = notice()
  let said = ''
  let tapped: number | undefined
  let requests = 0

  const noteTap = ({ timeStamp }: Event) => {
    tapped ??= timeStamp
  }
  addEventListener('click', noteTap, true)
  // What is tapped in a web page arrives as its command.
  addEventListener('message', noteTap, true)

  const request = window.fetch
  window.fetch = async (...what) => {
    requests++
    try {
      return await request(...what)
    } finally {
      requests--
    }
  }

  const isInView = (element: Element) => {
    const { left, right, top, bottom } = element.getBoundingClientRect()
    return left < Math.min(right, innerWidth) && right > 0 && top < innerHeight && bottom > 0
  }
  const isLoading = () =>
    [...top().querySelectorAll('[class*="_spinner_"], [aria-busy="true"]')].some(isInView)

  /** What the last tap has brought to read, also in web pages. Some only bring a notice, which may be gone soon. */
  const text = () => {
    if (top() === left) {
      if (notice() !== earlierNotice) said ||= notice()?.textContent ?? ''
      return said
    }
    const webPages = Array.from(top().querySelectorAll('iframe'), (frame) => frame.contentDocument?.body)
    return [top(), ...webPages].map((part) => part?.textContent).join('')
  }

  const walker = {
    isAtStart: () => top() === start,

    leave() {
      left = top()
      earlierNotice = notice()
      said = ''
      tapped = undefined
    },

    /** Waits until something else has come, and nothing more does. */
    async arrive() {
      const begin = performance.now()
      const seen: { time: number; length: number }[] = []
      for (let still = 0; still < 4 && performance.now() - begin < PATIENCE; ) {
        await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)))
        const { length } = text()
        const isStill = length > 0 && length === seen.at(-1)?.length && !requests && !isLoading()
        still = isStill ? still + 1 : 0
        seen.push({ time: performance.now(), length })
      }
      const most = seen.at(-1)!.length * 0.75
      const readable = seen[seen.findLastIndex(({ length }) => length < most) + 1]!
      return {
        readableAfter: Math.round(readable.time - (tapped ?? begin)),
        /** Its page waits for an answer. A question right where the walk began is what was to be found. */
        isAsked: Boolean(top().querySelector('[role="dialog"]')) && topPage() !== start,
      }
    },

    findFaults() {
      if (!text()) return ['opens nothing']
      if (top() === left) return [`only says "${said}"`]
      const faults: string[] = []
      if (isLoading()) faults.push('loads for ever')
      if (top().querySelector('.lucide-cloud-off')) faults.push('shows an error in place of its content')
      const [raw] = /undefined|null|NaN|\[object/.exec(top().textContent) ?? []
      if (raw) faults.push(`says "${raw}"`)
      for (const { complete, naturalWidth, src } of top().querySelectorAll('img'))
        if (complete && !naturalWidth) faults.push(`has no picture ${src}`)
      return faults
    },
  }
  window.walker = walker
  return walker
}
