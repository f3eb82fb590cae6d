/*
 * Leads consultations through their states as the patient sees them: unpaid, under way, finished
 * and reviewed. The patient acts in the app and the doctor through otherSide, and the tabs of the
 * list must follow both. Filters by tab and by text pick out the card meant.
 */
import type { Page } from 'playwright-core'
import { test } from 'vitest'
import { account, button, payInWindow, serveApp } from './harness'

const app = serveApp()

async function openConsultations(page: Page, tab: string) {
  await button(page, '我的').click()
  await button(page, '我的问诊').click()
  await page.getByRole('tab', { name: tab }).click()
}

const cards = (page: Page, tab: string) => page.getByRole('tabpanel', { name: tab }).getByRole('listitem')

test('a consultation that was left unpaid is paid from its order, and a doctor takes it', async () => {
  const { page } = await app.open(account)
  await openConsultations(page, '待付款')
  const unpaid = cards(page, '待付款')
  // Playwright refuses to click when several elements match, so this also demands that a single
  // order is unpaid.
  await unpaid.getByRole('button').click()
  await button(page, '去支付').click()
  await payInWindow(page, () => button(page, '确认支付').click())
  // Left alone, a doctor takes it within seconds.
  await page.getByRole('heading', { name: /订单(待接诊|服务问诊中)/ }).waitFor()
  await app.otherSide('运动性哮喘', '接诊')

  await page.goBack()
  // Once paid, the order must have left this tab, which is then empty.
  await page.getByText('暂无数据').waitFor()
  await page.getByRole('tab', { name: '接诊中' }).click()
  await cards(page, '接诊中').filter({ hasText: '运动后胸闷' }).getByRole('button').click()
  await button(page, '进入问诊').waitFor()
})

test('after a call the patient reads what the doctor wrote, and gives stars', async () => {
  const { page } = await app.open(account)
  await openConsultations(page, '接诊中')
  const call = cards(page, '接诊中').filter({ hasText: '[电话问诊]' })
  await call.getByRole('button').click()
  await page.getByText('等待医生电话').waitFor()
  await page.goBack()
  // The doctor ends the call and writes while the patient is back on the list, before the tab of
  // finished ones is opened.
  await app.otherSide('过敏性鼻炎', '结束')
  await app.otherSide('过敏性鼻炎', '留言', '先避开花粉，两周后再打给我。')

  await page.getByRole('tab', { name: '已完成' }).click()
  const done = cards(page, '已完成').filter({ hasText: '早上连续打喷嚏' })
  await done.getByRole('button', { name: '陈思远' }).click()
  await button(page, '查看医生留言').click()
  await page.getByText('先避开花粉，两周后再打给我。').waitFor()
  await page.goBack()

  await button(page, '评价').click()
  // One step down from where the slider starts, which the finished review shows as 比较满意.
  await page.getByRole('slider', { name: '评分' }).press('ArrowLeft')
  await button(page, '讲解清楚').click()
  await page.getByPlaceholder('还有什么想说的？').fill('谢谢医生')
  await button(page, '匿名提交').click()
  await done.getByText('已评价').waitFor()

  await done.getByRole('button').click()
  await page.getByText('比较满意').waitFor()
  await page.getByRole('button', { name: '陈思远' }).click()
  // The chosen phrase and the typed words come out as one text, joined by a Chinese comma.
  await page.getByText('讲解清楚，谢谢医生').waitFor()
})
