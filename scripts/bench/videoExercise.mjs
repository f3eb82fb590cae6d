/*
 * Counts the frames of an exercise along a video while a simulated pulse keeps changing. The
 * oximeter is connected first, then taps lead to the running video, and only then do the pulse
 * changes and the slowdown begin, so that the way there runs at full speed and stays out of the
 * figures.
 */
import { countFrames, openPhone, session, slowDown, smoothness } from './phone.mjs'

const WATCHED = 12_000

/** How smoothly an exercise along a video runs on a slow phone, with a pulse that changes every second. */
export async function measureVideoExercise(browser, origin) {
  const { context, page } = await openPhone(browser, await session(origin))
  await page.goto(origin)
  await connectOximeter(page)
  await startExercise(page)
  await page.evaluate(() => {
    const { simulation } = window.simulator
    // From 72 the first step gives 93, since 73 % 20 is 13; it climbs to 99 and goes on from 80,
    // so no two neighbouring values are the same.
    setInterval(() => simulation.set({ pulseRate: 80 + ((simulation.pulseRate + 1) % 20) }), 1000)
  })
  await slowDown(page)
  const figures = await smoothness('exercise along a video', () => page.evaluate(countFrames, WATCHED))
  await context.close()
  return figures
}

async function connectOximeter(page) {
  const tabs = page.getByRole('navigation')
  await tabs.getByRole('button', { name: '我的' }).click()
  await page.getByRole('button', { name: '设备管理' }).click()
  const oximeter = page.getByRole('button', { name: '血氧仪' })
  await oximeter.click()
  await oximeter.getByText('已连接').waitFor()
  await page.goBack()
  await tabs.getByRole('button', { name: '首页' }).click()
}

/** The patient in rehabilitation walks for two minutes. */
async function startExercise(page) {
  await page.getByRole('button', { name: '使用人 林晓峰' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '陈玉兰' }).click()
  await page.getByRole('button', { name: '康复处方' }).click()
  await page.getByRole('button', { name: /有氧运动$/ }).click()
  await page.getByRole('button', { name: '有氧步行' }).click()
  await page.getByRole('button', { name: '无，开始训练' }).click()
  await page.getByRole('button', { name: '播放' }).click()
  // Waits for the starting pulse, so it has to run before the interval that changes it.
  await page.getByText('72bpm').first().waitFor()
}
