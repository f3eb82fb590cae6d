import { connectTrainer, countFrames, openPhone, session, slowDown } from './phone.mjs'

const WATCHED = 12_000

/** How smoothly the page of a therapy runs on a slow phone: its wave, its figures, and 500 samples a second behind them. */
export async function measureVibrationTherapy(browser, origin) {
  const { context, page } = await openPhone(browser, await session(origin))
  await startTherapy(page, origin)
  await slowDown(page)
  // The first figures are there, so the patient blows.
  await page.waitForFunction(() => /\d\.\ds/.test(document.querySelector('dl')?.textContent))
  // What else the machine does meanwhile counts four times as well. The calmest time tells what the page takes.
  const times = []
  while (times.length < 3) times.push(await page.evaluate(countFrames, WATCHED))
  await context.close()
  return {
    'running therapy on a processor 4 times slower, frames a second': Math.max(
      ...times.map(({ frames }) => frames),
    ),
    'running therapy on a processor 4 times slower, longest task over 50 ms': Math.min(
      ...times.map(({ longest }) => longest),
    ),
  }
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
