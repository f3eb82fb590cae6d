import { connectTrainer, countFrames, openPhone, session, slowDown, smoothness } from './phone.mjs'

/** One breath and the flight that follows. */
const WATCHED = 6000

/** How smoothly a slow phone draws the bird while the patient breathes. */
export async function measureBirdFlight(browser, origin) {
  const { context, page } = await openPhone(browser, await session(origin))
  await page.goto(`${origin}/?extmsg=${encodeURIComponent(JSON.stringify({ type: 107 }))}`)
  for (const name of ['我已知晓并同意', '呼气训练', '手动', '开始'])
    await page.getByRole('button', { name, exact: true }).click()
  await connectTrainer(page)
  // No screen can be turned here: its size stands for it.
  await page.evaluate(() => Object.assign(screen.orientation, { lock: async () => {} }))
  await page.getByRole('button', { name: '我已知晓并同意' }).click()
  await page.getByRole('dialog', { name: '如何进行呼气训练?' }).getByRole('button', { name: '关闭' }).click()
  await page.setViewportSize({ width: 800, height: 360 })
  // The bird is up and the patient breathes on.
  await page.getByText('0米', { exact: true }).waitFor({ state: 'detached' })
  await page.evaluate(() => void setInterval(() => window.simulator.trainers.WC.breathe(), 1500))
  await slowDown(page)
  const figures = await smoothness('bird in flight', () => page.evaluate(countFrames, WATCHED))
  await context.close()
  return figures
}
