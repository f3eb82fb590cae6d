/*
 * Checks in for a day that has passed, once by a tap and once by training with a video, and
 * verifies that both count for yesterday. The day's percentage on the screen and the dates in the
 * recorded requests must agree.
 */
import { expect, test } from 'vitest'
import { account, button, heading, openService, serveApp } from './harness'

const app = serveApp()

test('what was forgotten yesterday is checked in one day late and counts for that day', async () => {
  const { page } = await app.open(account)
  await page.getByRole('button', { name: '使用人 林晓峰' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '陈玉兰' }).click()
  await openService(page, '健康生活')
  const yesterday = page.getByRole('button', { name: /未领取 43%/ })
  await yesterday.click()

  await page.getByRole('button', { name: /^喝水 0\/3杯/ }).click()
  await button(page, '喝水打卡').click()
  await page.getByText('补签打卡成功').waitFor()
  await page.getByRole('button', { name: /^喝水 1\/3杯/ }).waitFor()

  await page.getByRole('button', { name: /^八段锦/ }).click()
  await button(page, '播放视频').click()
  const film = page.locator('video')
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0)
  await button(page, '训练完成').click()
  await page.getByRole('button', { name: /^八段锦 1\/1遍 .*今日已完成/ }).waitFor()
  // One finished task lifts 43% to 57%, as from three to four of seven. The water is still at 1 of
  // 3 cups and adds nothing.
  await page.getByRole('button', { name: / 57%/, pressed: true }).waitFor()

  const checkIns = await app.standIn<{ data: object }[]>('GET', 'requests?path=plan/complete')
  const day = new Date()
  // On the first of a month this gives day 0, which Date takes as the last day of the month
  // before.
  day.setDate(day.getDate() - 1)
  // The Swedish format writes the local date as year-month-day, where toISOString would give the
  // day in UTC.
  const late = { is_sign: 1, plan_date: day.toLocaleDateString('sv-SE') }
  expect(checkIns.map(({ data }) => data)).toEqual([
    expect.objectContaining(late),
    expect.objectContaining(late),
  ])

  await page.goBack()
  await heading(page, '健康生活').waitFor({ state: 'detached' })
})
