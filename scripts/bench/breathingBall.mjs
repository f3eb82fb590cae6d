import { countFrames, openPhone, session, slowDown } from './phone.mjs'

/** Inhaling, holding the breath and exhaling. */
const REPETITION = 22_000

/** How smoothly the ball grows and shrinks on a slow phone, while music plays. */
export async function measureBreathingBall(browser, origin) {
  const { context, page } = await openPhone(browser, await session(origin))
  await page.goto(`${origin}/?extmsg=${encodeURIComponent(JSON.stringify({ type: 127 }))}`)
  await page.getByRole('button', { name: '月夜' }).waitFor()
  await slowDown(page)
  await page.getByRole('button', { name: '开始', exact: true }).click()
  await page.getByText('吸气', { exact: true }).waitFor()
  // What else the machine does meanwhile counts four times as well. The calmest time tells what the page takes.
  const times = []
  while (times.length < 3) times.push(await page.evaluate(countFrames, REPETITION))
  await context.close()
  return {
    'breathing ball on a processor 4 times slower, frames a second': Math.max(
      ...times.map(({ frames }) => frames),
    ),
    'breathing ball on a processor 4 times slower, longest task over 50 ms': Math.min(
      ...times.map(({ longest }) => longest),
    ),
  }
}
