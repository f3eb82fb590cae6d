/*
 * Takes unpaid orders to their two ends, paid or run out of time, starting from pages of the app.
 * Rows are looked up inside the tab panel that belongs to a state, so a change of state shows as a
 * row that leaves one panel and turns up in another. In the second test app.otherSide brings about
 * the timeout, which no button in the app could do.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, openService, payInWindow, serveApp } from './harness'

const app = serveApp()

const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true })
const orders = (page: Page, name: string) =>
  page.getByRole('tabpanel', { name, exact: true }).getByRole('listitem')

test('a product that was bought at once and left unpaid is paid from the list', async () => {
  const { page } = await app.open(account)
  await openService(page, '商品详情')
  await button(page, '立即购买').click()
  await button(page, '提交订单').click()
  await heading(page, '支付').waitFor()
  await page.goBack()
  // Going back from the payment asks first: 取消 stays on the payment, and 确定, after the second
  // goBack, really leaves it.
  await button(page, '取消').click()
  await heading(page, '支付').waitFor()
  await page.goBack()
  await button(page, '确定').click()

  const ordered = orders(page, '待付款').filter({ hasText: '智能呼吸训练器' })
  await payInWindow(page, async () => {
    await ordered.getByRole('button', { name: '付款', exact: true }).click()
    await button(page, '微信支付').click()
  })
  await ordered.waitFor({ state: 'detached' })
  await tab(page, '待发货').click()
  await orders(page, '待发货').filter({ hasText: '智能呼吸训练器' }).waitFor()
  // Neither the payment nor the product lies beneath the orders.
  await page.goBack()
  await heading(page, '全部服务').waitFor()
})

test('an order whose time runs out can only be deleted', async () => {
  const { page } = await app.open(account)
  await openService(page, '待付款订单')
  const unpaid = orders(page, '待付款').filter({ hasText: '指夹血氧仪' })
  // The row has to be on the screen while it can still be paid; once the list knows of the timeout
  // there is no 付款 to press.
  await unpaid.waitFor()
  await app.otherSide('指夹血氧仪', '付款超时')
  await unpaid.getByRole('button', { name: '付款', exact: true }).click()
  await button(page, '支付宝支付').click()
  await page.getByText('订单已失效，无法支付').waitFor()
  await unpaid.waitFor({ state: 'detached' })

  await tab(page, '已完成').click()
  const over = orders(page, '已完成').filter({ hasText: '指夹血氧仪' })
  // toEqual compares the whole list, so a 付款 button that lingered would fail here. The empty
  // string is a button without text.
  await expect.poll(() => over.getByRole('button').allInnerTexts()).toEqual(['', '客服', '删除'])
  await over.getByRole('button', { name: '删除' }).click()
  await over.waitFor({ state: 'detached' })
})
