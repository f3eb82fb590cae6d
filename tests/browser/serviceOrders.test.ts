/*
 * Takes orders for an adviser's services through payment, abandonment and cancellation. The first
 * test buys from an article, leaves before paying and finishes from the order; the second works on
 * the orders already in the list. `orders` is bound to the panel of one tab, so an order that
 * changes its state has to move from one panel to another.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, openService, payInWindow, serveApp } from './harness'

const app = serveApp()

const tab = (page: Page, name: string) => page.getByRole('tab', { name })
const orders = (page: Page, name: string) => page.getByRole('tabpanel', { name }).getByRole('listitem')

async function openOrders(page: Page) {
  await button(page, '我的').click()
  await button(page, '顾问服务订单').click()
  await orders(page, '全部').first().waitFor()
}

test('a service that was left unpaid is taken up again from its order', async () => {
  const { page } = await app.open(account)
  await openService(page, '部落主页')
  await button(page, '搜索部落内容').click()
  await page.getByPlaceholder('输入搜索的内容').fill('直播回放')
  await page.keyboard.press('Enter')
  await button(page, '直播回放：缩唇呼吸').click()
  await page.getByRole('button', { name: '健康指导' }).click()
  await button(page, '立即购买').click()
  await page.getByRole('checkbox').check()
  await button(page, '同意并购买').click()
  await page.getByText('顾问的服务').waitFor()
  await page.goBack()
  // Confirms leaving the payment; the order stays, and its list opens on the unpaid ones.
  await button(page, '确定').click()

  // The tab must not only exist but be the selected one, without a tap by the user.
  await tab(page, '待付款')
    .and(page.getByRole('tab', { selected: true }))
    .waitFor()
  await orders(page, '待付款').filter({ hasText: '健康指导服务' }).getByRole('button').click()
  await button(page, '支付').click()
  // The tap is handed over as a function, so that the helper decides when it happens.
  await payInWindow(page, () => button(page, '微信支付').click())
  await heading(page, '已完成').waitFor()

  await page.goBack()
  await tab(page, '已完成').click()
  await orders(page, '已完成').filter({ hasText: '顾问审核倒计时' }).waitFor()
  // Asked only after the paid order has appeared in its new tab, when the lists have caught up.
  expect(await orders(page, '待付款').filter({ hasText: '健康指导服务' }).count()).toBe(0)
  await page.goBack()
  // One step back from the orders reaches the article, so the pages of the abandoned purchase are
  // no longer in the history.
  await page.getByRole('heading', { name: '直播回放：缩唇呼吸' }).waitFor()
})

test('questions are paid and cancelled from the list', async () => {
  const { page } = await app.open(account)
  await openOrders(page)
  await tab(page, '待付款').click()
  const unpaid = orders(page, '待付款')
  await payInWindow(page, async () => {
    // A click needs a single match, so just one of the unpaid orders may offer this button.
    await unpaid.getByRole('button', { name: '付款', exact: true }).click()
    await button(page, '支付宝支付').click()
  })
  const missed = unpaid.filter({ hasText: '订单已超过支付时间，订单已过期' })
  await missed.getByRole('button', { name: '取消订单' }).click()
  await button(page, '确定').click()
  await page.getByText('订单已取消').waitFor()
  await missed.waitFor({ state: 'detached' })
  // The paid and the cancelled order are both gone, and one other stays untouched.
  expect(await unpaid.count()).toBe(1)
})
