import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, openService, serveApp } from './harness'

const app = serveApp()

const card = (page: Page, tab: string, title: string) =>
  page.getByRole('tabpanel', { name: tab }).getByRole('listitem').filter({ hasText: title })

/** Sends the form as it was filled in for the user. */
async function askAgain(page: Page, title: string, reward: string) {
  await card(page, '已过期', title).getByRole('button', { name: '重新提问' }).click()
  await expect.poll(() => page.getByPlaceholder('输入标题').inputValue()).toBe(title)
  await button(page, reward).click()
  await button(page, '提问').click()
  await button(page, '同意').click()
  await button(page, '否').click()
}

test('a question that nobody answered is asked again, and so is one that was never paid', async () => {
  await app.standIn('PUT', 'room/alone', { actAlone: false })
  const { page } = await app.open(account)
  await openService(page, '部落主页')
  await button(page, '我的问答').click()
  await page.getByRole('tab', { name: '已过期' }).click()

  const unanswered = '爬楼梯喘，是训练太少吗？'
  await askAgain(page, unanswered, '不悬赏')
  await page.getByRole('tab', { name: '待回答' }).click()
  await card(page, '待回答', unanswered).getByText('问题还未回答').waitFor()

  const unpaid = '呼气训练后头晕正常吗？'
  await page.getByRole('tab', { name: '已过期' }).click()
  await askAgain(page, unpaid, '5元')
  await heading(page, '支付').waitFor()
  await page.goBack()
  await button(page, '确定').click()
  await heading(page, '顾问服务订单').waitFor()
  await page.goBack()
  await button(page, '我的问答').click()
  await card(page, '待回答', unpaid).getByRole('button', { name: '去支付' }).click()
  await heading(page, '支付').waitFor()
})
