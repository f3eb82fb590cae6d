/*
 * Drives the order list and the pages it leads to in a real browser. An order is found by the text
 * of its goods, and the tests go on from there by the labels of buttons and headings. In the first
 * test goBack leads from one page to the one beneath it, so the steps depend on how the pages are
 * stacked.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, openService, serveApp } from './harness'

const app = serveApp()

/**
 * Takes the first match, because Playwright refuses to click a locator that fits several elements,
 * and the same goods may stand in more than one order.
 */
const order = (page: Page, goods: string) => page.getByRole('listitem').filter({ hasText: goods }).first()

/** Beside all that has buttons of its own. */
const openOrder = (page: Page, goods: string) =>
  order(page, goods)
    .getByRole('button', { name: '订单详情' })
    .click({ position: { x: 8, y: 8 } })

const copied = (page: Page) => page.evaluate(() => navigator.clipboard.readText())

test('a parcel is followed and received, and what an order brings besides is told', async () => {
  const { page, context } = await app.open(account)
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await openService(page, '商城订单')
  await openOrder(page, '峰流速仪')
  await heading(page, '等待收货').waitFor()
  await button(page, '查看物流').click()
  await button(page, '复制运单号').click()
  // The notice comes before the reading, since a page writes to the clipboard asynchronously and
  // an early look could find the former content.
  await page.getByText('运单号已复制').waitFor()
  expect(await copied(page)).toMatch(/^SF\d+$/)
  await page.goBack()
  await button(page, '确认收货').click()
  await heading(page, '已完成').waitFor()
  await page.goBack()

  await openOrder(page, '智能呼吸训练器')
  const reward = page.getByRole('dialog')
  await reward.getByRole('img', { name: '客服二维码' }).waitFor()
  await reward.getByRole('button', { name: '复制' }).click()
  await reward.waitFor({ state: 'detached' })
  expect(await copied(page)).toBe('ombrix-service')
  await button(page, '回到首页').click()
  await button(page, '全部服务').waitFor()
})

test('a talk about an order leads to its page', async () => {
  const { page } = await app.open(account)
  await openService(page, '商城订单')
  await order(page, '视频会员').getByRole('button', { name: '客服' }).click()
  await page.getByRole('button', { name: /^订单号：.*视频会员月卡/ }).click()
  await heading(page, '已完成').waitFor()
  await page.getByText(/^卡号：/).waitFor()
})
