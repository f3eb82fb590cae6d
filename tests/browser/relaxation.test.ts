/*
 * Follows two relaxing exercises from their start to what they leave behind: a counted breathing
 * set in the day's plan, and a meditation with its chosen scene. The breathing test takes over the
 * page's clock once the exercise page is open and then jumps through the phases, while the
 * meditation test lets real seconds pass. The plan and the faults are reset before each test.
 */
import { beforeEach, expect, test } from 'vitest'
import { account, button, openService, serveApp, webPage } from './harness'

const app = serveApp()

beforeEach(() => app.standIn('POST', 'reset'))

test('a whole set of sleep-aid breathing leads from breath to breath, and is then done for today’s plan', async () => {
  const { page } = await app.open(account)
  await page.getByRole('button', { name: '使用人 林晓峰' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '陈玉兰' }).click()
  await openService(page, '健康生活')
  await page.getByRole('button', { name: /^助眠呼吸法 0\/1次/ }).click()
  await button(page, '知道了').click()
  await button(page, '月夜').waitFor()
  const ball = page.locator('[data-phase] i').last()
  // Within its place, for all of the page grows as it opens.
  const width = () =>
    ball.evaluate((ball) => {
      // Measures the ball as a percentage of its parent: 90 pixels within 150 give 60. Scaling
      // both alike leaves the figure as it was.
      const [own, place] = [ball, ball.parentElement!].map((each) => each.getBoundingClientRect().width)
      return Math.round((100 * own!) / place!)
    })
  const atRest = await width()

  // Whoever leaves at once sees it too.
  await app.standIn('POST', 'faults', { kind: 'delay', path: 'plan/complete', delay: 1500 })
  // Must come before the start button, so that the timers of the exercise belong to the clock that
  // `runFor` moves.
  await page.clock.install()
  await button(page, '开始').click()
  await page.getByText('吸气', { exact: true }).waitFor()
  // With 60 at rest, the ball has to pass 72 while breathing in.
  await expect.poll(width).toBeGreaterThan(1.2 * atRest)
  await page.clock.runFor(6000)
  await page.getByText('屏气', { exact: true }).waitFor()
  await page.clock.runFor(25_000)
  await button(page, '3次').waitFor()
  await page.clock.runFor(60_000)
  await button(page, '4次').waitFor()
  await expect.poll(width).toBe(atRest)

  // Goes back while the report of the finished set is still held up for 1.5 seconds; the plan must
  // show 1/1 all the same.
  await page.goBack()
  await page.getByRole('button', { name: /^助眠呼吸法 1\/1次/ }).waitFor()
})

test('meditation plays its scene, rests behind the question whether to end, and keeps the scene', async () => {
  const { page } = await app.open(account)
  await openService(page, '冥想观呼吸')
  await page.getByText('00:02').waitFor()
  await button(page, '森林').click()
  await button(page, '海浪').click()
  await page.getByText('00:02').waitFor()
  await button(page, '从头播放音乐').click()
  await page.getByText('00:00').waitFor()
  await page.getByText('00:02').waitFor()

  await page.goBack()
  const question = page.getByRole('dialog', { name: '结束训练' })
  await question.waitFor()
  const clock = page.getByText(/^00:\d\d\/00:24$/)
  const stopped = await clock.textContent()
  // Longer than the one-second step of the displayed time, so a clock that still ran would show
  // another text.
  await page.waitForTimeout(1500)
  expect(await clock.textContent()).toBe(stopped)
  await question.getByText('再练一会').click()
  await expect.poll(() => clock.textContent()).not.toBe(stopped)

  await page.goBack()
  await question.getByText('结束练习').click()
  await (await webPage(page)).getByText('冥想观呼吸').click()
  // The scene picked before leaving is shown again when the exercise is reopened.
  await button(page, '海浪').waitFor()
})
