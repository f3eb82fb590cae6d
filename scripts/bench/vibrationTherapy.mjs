import { connectTrainer, countFrames, openPhone, session, slowDown, smoothness } from './phone.mjs'

const WATCHED = 12_000

/** How smoothly the page of a therapy runs on a slow phone: its wave, its figures, and 500 samples a second behind them. */
export async function measureVibrationTherapy(browser, origin) {
  const { context, page } = await openPhone(browser, await session(origin))
  await startTherapy(page, origin)
  await slowDown(page)
  // The first figures are there, so the patient blows.
  await page.waitForFunction(() => /\d\.\ds/.test(document.querySelector('dl')?.textContent))
  const figures = await smoothness('running therapy', () => page.evaluate(countFrames, WATCHED))
  await context.close()
  return figures
}

export async function startTherapy(page, origin) {
  await page.goto(`${origin}/?extmsg=${encodeURIComponent(JSON.stringify({ type: 121 }))}`)
  await page.getByRole('button', { name: '知晓并同意' }).click()
  const start = page.getByRole('button', { name: '开始振动正压通气' })
  await start.click()
  await connectTrainer(page)
  await start.click()
  await page.getByRole('button', { name: '结束振动正压通气' }).waitFor()
}
