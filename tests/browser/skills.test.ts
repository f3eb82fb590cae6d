/*
 * Goes the whole way of a new trainee: film, skill, device, training and the progress it earns.
 * The film plays at its usual pace, and only the stretch from choosing the device to confirming
 * the result is run through `quickly`.
 */
import { beforeEach, expect, test } from 'vitest'
import { account, button, heading, serveApp } from './harness'
import { quickly } from './quickly'

const app = serveApp()

// The progress below is counted from a known state, so an earlier training must not remain.
beforeEach(() => app.standIn('POST', 'reset'))

test('from the guide film to a skill, a training, and its progress', async () => {
  const { page } = await app.open(account)
  await page.goto(`${app.origin()}/?extmsg=${JSON.stringify({ type: 104 })}`)
  await button(page, '指导视频').click()
  const film = page.locator('video')
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0)
  await button(page, '去修炼功法').click()
  await heading(page, '吐纳入门').waitFor()
  // Going on to the skills has to stop the film, which stays in the page behind them.
  expect(await film.evaluate((video: HTMLVideoElement) => video.paused)).toBe(true)
  await button(page, '去修炼功法').click()

  await button(page, '呼气功法').click()
  const plan = page.getByRole('region', { name: '呼气功法' })
  await plan.getByText('11/14').waitFor()
  await button(page, '开始训练').click()
  // Searching, binding and the training itself wait on timers, which run ten times as fast until
  // this work is done.
  await quickly(page, async () => {
    await page.getByRole('button', { name: 'WC01230001' }).click()
    await heading(page, '设备绑定').waitFor({ state: 'detached' })
    await button(page, '开始训练').click()
    await heading(page, '呼气训练').waitFor()
    await button(page, '确定').click()
  })
  // The one training moves the plan from 11 to 12 of 14.
  await plan.getByText('12/14').waitFor()
  await page.getByText('372', { exact: true }).waitFor()

  await page.goBack()
  await heading(page, '呼吸训练').waitFor()
})
