/*
 * Checks that a video stops while another page covers it, and that a complaint survives a refusal
 * by the server. The complaint is filed from the video's own page, and what was finally sent is
 * compared with what had been entered.
 */
import { expect, test } from 'vitest'
import { account, button, heading, openService, serveApp } from './harness'

const app = serveApp()

test('a video is played and reported; a refused complaint keeps its reasons and goes out at the next try', async () => {
  const { page } = await app.open(account)
  await openService(page, '视频')
  const film = page.locator('video')
  const isPaused = () => film.evaluate(({ paused }: HTMLVideoElement) => paused)
  await film.evaluate((video: HTMLVideoElement) => video.play())
  // The film must really be running, or the later checks for a pause would prove nothing.
  await expect
    .poll(() => film.evaluate(({ currentTime }: HTMLVideoElement) => currentTime))
    .toBeGreaterThan(0)
  await page.getByRole('button', { name: '李文静' }).click()
  await expect.poll(isPaused).toBe(true)
  await page.goBack()
  await expect.poll(isPaused).toBe(false)

  await page.getByRole('banner').getByRole('button', { name: '更多' }).click()
  await button(page, '投诉').click()
  await heading(page, '举报').waitFor()
  // Not polled: once the heading shows, the film must already stand still.
  expect(await isPaused()).toBe(true)
  await page.getByText('跟我做一套呼吸操').last().waitFor()
  await page.getByText('有害信息').click()
  await page.getByText('其他').click()
  await page.getByPlaceholder('其他原因请描述').fill('没有依据的偏方')
  // Refuses one request, so the same form goes through at the second click.
  await app.standIn('POST', 'faults', {
    kind: 'answer',
    path: 'social/content/complaint',
    code: 0,
    message: '操作太频繁',
    times: 1,
  })
  await button(page, '提交').click()
  await page.getByText('操作太频繁').waitFor()
  await expect.poll(() => page.getByRole('checkbox', { checked: true }).count()).toBe(2)

  await button(page, '提交').click()
  await page.getByText('已投诉,我们会尽快处理').waitFor()
  await button(page, '发送').waitFor()
  const sent = await app.standIn<{ data: object }[]>('GET', 'requests?path=social/content/complaint')
  // The last request is the second try. The ticked reasons are joined by a comma, and the typed
  // text travels apart from them.
  expect(sent.at(-1)!.data).toEqual({ pid: '2002', content: '没有依据的偏方', why: '有害信息,其他' })
})
