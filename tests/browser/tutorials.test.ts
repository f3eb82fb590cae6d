import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, serveApp } from './harness'

const app = serveApp()

async function openTutorials(page: Page) {
  await page.getByRole('navigation').getByRole('button', { name: '我的' }).click()
  await page.getByRole('button', { name: '视频教程' }).click()
  await heading(page, '视频教程').waitFor()
}

test('a tutorial video that was downloaded plays without a network', async () => {
  const { page, context } = await app.open({ ...account, keepsFiles: true })
  await page.waitForFunction(() => navigator.serviceWorker.controller)
  await openTutorials(page)
  await button(page, '呼吸康复 - 腹式呼吸 未下载').click()
  await button(page, '呼吸康复 - 腹式呼吸 已下载').waitFor()

  await context.setOffline(true)
  await page.reload()
  await openTutorials(page)
  await button(page, '播放呼吸康复 - 腹式呼吸').click()
  const played = () => page.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime)
  await expect.poll(played).toBeGreaterThan(0.5)
})
