import { expect, test } from 'vitest'
import { account, button, heading, serveApp } from './harness'

const app = serveApp()

test('the manual is leafed through, and opens again without a network', async () => {
  const { page, context } = await app.open(account)
  await page.waitForFunction(() => navigator.serviceWorker.controller)
  const open = async () => {
    await page.getByRole('navigation').getByRole('button', { name: '我的' }).click()
    await button(page, '关于').click()
    await heading(page, '关于').waitFor()
    await page.getByRole('button', { name: /使用说明书/ }).click()
    await page.getByText('1 - 6').waitFor()
    await page.getByRole('img', { name: '第1页' }).locator('canvas').waitFor()
  }
  await open()
  await button(page, '上一页').click()
  for (const shown of ['2 - 6', '3 - 6', '4 - 6', '5 - 6', '6 - 6', '6 - 6']) {
    await button(page, '下一页').click()
    await page.getByText(shown).waitFor()
  }
  await page.getByRole('img', { name: '第2页' }).scrollIntoViewIfNeeded()
  await page.getByText('2 - 6').waitFor()
  // Each page takes megabytes: those far away aren't drawn.
  expect(await page.getByRole('img', { name: '第6页' }).locator('canvas').count()).toBe(0)

  await context.setOffline(true)
  await page.reload()
  await open()
})
