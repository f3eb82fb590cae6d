/*
 * Goes through the points centre in one long visit: signing in, a task, two draws and an order for
 * the prize. Each step builds on the one before, as the towel that is claimed at the end has to be
 * drawn first. Buttons that could be pressed too quickly get a double click, and the request log
 * then shows how often the app really asked.
 */
import { expect, test } from 'vitest'
import { account, button, heading, openService, serveApp } from './harness'
import { quickly } from './quickly'

const app = serveApp()

test('signing in, a task and draws bring beans and prizes, and one is sent to an address', async () => {
  const { page } = await app.open(account)
  await openService(page, '福利中心')
  await button(page, '立即签到').dblclick()
  await page.getByText('获得签到呼吸豆，已连续签到4天').waitFor()
  await button(page, '关闭').click()
  await page.getByText('第5天').waitFor()
  expect(await app.standIn('GET', 'requests?path=user/integral/vipsign')).toHaveLength(1)

  const task = page.getByRole('button', { name: '逛逛呼吸精选' })
  await task.click()
  await heading(page, '呼吸精选').waitFor()
  await page.goBack()
  // Waits for the progress first, because isDisabled looks just once.
  await task.filter({ hasText: '进度1/1' }).waitFor()
  expect(await task.isDisabled()).toBe(true)

  await quickly(page, async () => {
    await button(page, '免费抽 还剩2次').dblclick()
    await page.getByRole('dialog', { name: '恭喜获得运动毛巾' }).waitFor()
    await button(page, '10呼吸豆再抽一次').click()
    await page.getByRole('dialog', { name: '恭喜获得呼吸训练打卡本' }).waitFor()
  })
  await button(page, '关闭').click()
  await button(page, '10呼吸豆').waitFor()
  // Three clicks, two of them on the free draw, must come to two draws.
  expect(await app.standIn('GET', 'requests?path=veridaza/luckydraw/luckydraw')).toHaveLength(2)

  await button(page, '领取奖品 待领').click()
  const prize = page.getByRole('listitem').filter({ hasText: '运动毛巾' })
  await prize.getByRole('button', { name: '待领取' }).click()
  await page.getByText('建国路89号院3号楼1201室').waitFor()
  await button(page, '提交订单').click()
  await heading(page, '等待发货').waitFor()
  await page.goBack()
  await prize.getByText('已领取').waitFor()
})
