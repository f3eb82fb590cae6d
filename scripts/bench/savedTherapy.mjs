import { openPhone, session, slowDown } from './phone.mjs'
import { startTherapy } from './vibrationTherapy.mjs'

/**
 * How long a slow phone takes to save two minutes of vibration therapy, and for how long that holds the page. Chrome slows
 * down only the page: what its worker does, about half a second, takes a real phone longer.
 */
export async function measureSavedTherapy(browser, origin) {
  const { context, page } = await openPhone(browser, await session(origin))
  await startTherapy(page, origin)
  await page.evaluate(hurry)
  await slowDown(page)
  const { time, longest } = await page.evaluate(save)
  await context.close()
  return {
    'saving two minutes of therapy on a processor 4 times slower, ms': time,
    'saving two minutes of therapy on a processor 4 times slower, longest task over 50 ms': longest,
  }
}

/** Runs in the browser. For the simulated patient time flies, until the page has counted two minutes of their breath. */
async function hurry() {
  const now = performance.now.bind(performance)
  let skipped = 0
  performance.now = () => now() + skipped
  while (!/1[2-9]\d\.\ds/.test(document.querySelector('dl').textContent)) {
    skipped += 500
    await new Promise((resolve) => setTimeout(resolve, 20))
  }
}

/** Runs in the browser: ends the therapy, has it saved, and waits until its page has closed. */
async function save() {
  const find = (name) =>
    [...document.querySelectorAll('button')].find((button) => button.textContent === name)
  const until = async (isDone) => {
    while (!isDone()) await new Promise((resolve) => setTimeout(resolve, 10))
  }
  find('结束振动正压通气').click()
  await until(() => find('是'))
  let longest = 0
  new PerformanceObserver((tasks) => {
    for (const { duration } of tasks.getEntries()) longest = Math.max(longest, Math.round(duration))
  }).observe({ type: 'longtask' })
  const start = performance.now()
  find('是').click()
  await until(() => !find('开始振动正压通气') && !find('结束振动正压通气'))
  return { time: Math.round(performance.now() - start), longest }
}
