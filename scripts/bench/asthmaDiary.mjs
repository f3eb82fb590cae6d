import { openPhone, session, slowDown } from './phone.mjs'

/** How long a slow phone takes to show another day of the asthma diary. */
export async function measureAsthmaDiary(browser, origin) {
  const { context, page } = await openPhone(browser, await session(origin))
  await page.goto(`${origin}/?extmsg=${encodeURIComponent(JSON.stringify({ type: 122 }))}`)
  await page.getByRole('button', { name: '同意并使用' }).click()
  await page.waitForLoadState('networkidle')
  await slowDown(page)
  const times = []
  while (times.length < 5) times.push(await page.evaluate(timeToDay))
  await context.close()
  return {
    'another day of the diary on a processor 4 times slower, ms until it stands': times.sort(
      (a, b) => a - b,
    )[2],
  }
}

/** Runs in the browser. Each time it chooses the first day that is drawn, which lies in the week before. */
async function timeToDay() {
  const start = performance.now()
  document.querySelector('[aria-label="日历"] [aria-pressed="false"]:enabled').click()
  do await new Promise((next) => requestAnimationFrame(() => setTimeout(next)))
  while (document.querySelector('main [role="status"]'))
  return Math.round(performance.now() - start)
}
