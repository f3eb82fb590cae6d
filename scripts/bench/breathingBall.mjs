import { countFrames, openPhone, session, slowDown, smoothness } from './phone.mjs'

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
  const figures = await smoothness('breathing ball', () => page.evaluate(countFrames, REPETITION))
  await context.close()
  return figures
}
