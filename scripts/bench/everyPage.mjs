import { runnerImport } from 'vite'
import { openPhone, session, slowDown } from './phone.mjs'

const NAMED = 5

/** How long a slow phone takes until a page can be read: the slowest of all those that the browser tests walk to. */
export async function measureEveryPage(browser, origin) {
  const { places, startWalk } = (await runnerImport('./tests/browser/walk.ts')).module

  async function measure(isWanted = () => true) {
    const times = []
    for (const open of Object.values(places)) {
      const { context, page } = await openPhone(browser, await session(origin))
      await page.goto(origin, { waitUntil: 'networkidle' })
      const ways = (await open(page)).filter(([name]) => isWanted(name))
      await slowDown(page)
      const visit = await startWalk(page)
      for (const [name, tap] of ways) times.push([name, (await visit(name, tap)).readableAfter])
      await context.close()
    }
    return new Map(times)
  }

  // What else the machine does meanwhile counts four times as well: whatever took long gets another chance.
  const first = [...(await measure())].sort(([, a], [, b]) => b - a).slice(0, 3 * NAMED)
  const second = await measure((name) => first.some(([slow]) => slow === name))
  return Object.fromEntries(
    first
      .map(([name, time]) => [name, Math.min(time, second.get(name))])
      .sort(([, a], [, b]) => b - a)
      .slice(0, NAMED)
      .map(([name, time]) => [`"${name}" on a processor 4 times slower, ms until it can be read`, time]),
  )
}
