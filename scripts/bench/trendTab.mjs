import { openPhone, session, slowDown } from './phone.mjs'

/** How long a slow phone takes to show the trend after the first tap on its tab. */
export async function measureTrendTab(browser, origin) {
  const times = []
  for (let round = 0; round < 5; round++) {
    const { context, page } = await openPhone(browser, await session(origin))
    await page.goto(origin, { waitUntil: 'networkidle' })
    await slowDown(page)
    times.push(await page.evaluate(timeToChart))
    await context.close()
  }
  return { 'trend on a processor 4 times slower, ms until its chart shows': times.sort((a, b) => a - b)[2] }
}

/** Runs in the browser. */
async function timeToChart() {
  const start = performance.now()
  document.querySelector('nav button:nth-child(2)').click()
  do await new Promise((next) => requestAnimationFrame(() => setTimeout(next)))
  while (!document.querySelector('[role="img"][aria-label^="MIP"]'))
  return Math.round(performance.now() - start)
}
