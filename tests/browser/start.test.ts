import { expect, test } from 'vitest'
import { account, serveApp } from './harness'

const app = serveApp()

test('the first start asks for consent and tells nobody anything before it has it', async () => {
  const { page } = await app.open()
  await page.getByRole('dialog', { name: '欢迎来到Ombrix' }).waitFor()

  await page.getByRole('button', { name: '《隐私政策》' }).click()
  await page.getByRole('heading', { name: '隐私政策', level: 2 }).waitFor()
  await page.goBack()
  await page.getByRole('button', { name: '暂不使用' }).click()
  await page.getByRole('button', { name: '同意并使用' }).waitFor()
  expect(await page.evaluate(() => localStorage.getItem('deviceId'))).toBeNull()

  await page.getByRole('button', { name: '同意并使用' }).click()
  await page.getByRole('heading', { name: '登录' }).waitFor()
  expect(await page.evaluate(() => localStorage.getItem('deviceId'))).not.toBeNull()
})

test('the app goes on and opens again without a network', async () => {
  const { page, context } = await app.open(account)
  await page.waitForFunction(() => navigator.serviceWorker.controller)
  await context.setOffline(true)
  await page.getByRole('navigation').getByRole('button', { name: '我的' }).click()
  await page.getByRole('button', { name: '关于' }).click()
  await page.getByRole('heading', { name: '关于' }).waitFor()

  await page.reload()
  await page.getByRole('navigation').getByRole('button', { name: '我的' }).click()
  await page.getByRole('button', { name: '退出登录' }).waitFor()
})
