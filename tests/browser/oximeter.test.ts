import { expect, test } from 'vitest'
import { account, button, heading, serveApp } from './harness'

const app = serveApp()

test('an oximeter worn during a training shows its values, and raises an alarm when oxygen falls', async () => {
  const { page } = await app.open(account)
  const tabs = page.getByRole('navigation')
  await tabs.getByRole('button', { name: '我的' }).click()
  await page.getByRole('button', { name: '设备管理' }).click()
  const oximeter = page.getByRole('button', { name: '血氧仪' })
  await oximeter.click()
  await oximeter.getByText('已连接').waitFor()
  await page.goBack()

  await tabs.getByRole('button', { name: '首页' }).click()
  await button(page, '呼吸训练').click()
  await button(page, '我已知晓并同意').click()
  await button(page, '开始').click()
  await page.getByRole('button', { name: 'WC01230001' }).click()
  await heading(page, '吸气训练').waitFor()
  const oxygen = page.getByRole('row', { name: '血氧' })
  await oxygen.getByText('97%').first().waitFor()
  await page.getByText('0.0L').waitFor({ state: 'detached' })

  // Not too low by itself, but four less than before the first breath.
  await page.evaluate(() => window.simulator!.simulation.set({ spo2: 93 }))
  await page.getByRole('status').getByText('达到报警血氧，血氧值过低').waitFor()
  expect(await oxygen.getByRole('cell').allTextContents()).toEqual(['93%', '97%', '93%'])
}, 60_000)
