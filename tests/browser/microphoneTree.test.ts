import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { account, button, heading, openService, serveApp, tapBeside } from './harness'

const app = serveApp()

beforeEach(() => app.standIn('POST', 'reset'))

const done = (page: Page) => page.getByRole('dialog', { name: '体验完成' })

async function openTrial(page: Page) {
  await openService(page, '摇钱树')
  await button(page, '我已知晓并同意').click()
  await button(page, '麦克风体验').click()
}

test('who tries the tree with the microphone gets beans once a day, and is shown the trainers', async () => {
  const { page, context } = await app.open(account)
  await context.grantPermissions(['microphone'])
  await openTrial(page)
  await page.getByText('嘴与麦克风的距离保持5厘米').waitFor()
  await page.goBack()
  await done(page).getByText('+2').waitFor()
  // Beside the dialog: the user stays.
  await tapBeside(page)
  await done(page).waitFor({ state: 'detached' })
  await heading(page, '麦克风体验').waitFor()

  await button(page, '返回').last().click()
  await done(page).waitFor()
  expect(await done(page).getByText('呼吸豆').count()).toBe(0)
  await button(page, '查看专业设备').click()
  await heading(page, '麦克风体验').waitFor({ state: 'detached' })
  await page.goBack()
  await button(page, '选择摇树模式').waitFor()
})

test('without a microphone there’s no trial', async () => {
  const { page } = await app.open(account)
  await openTrial(page)
  await page.getByText('获取权限失败').waitFor()
  expect(await heading(page, '麦克风体验').count()).toBe(0)
})
