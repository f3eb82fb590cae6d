import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, openService, payInWindow, serveApp } from './harness'

const app = serveApp()

const tab = (page: Page, name: string) => page.getByRole('tab', { name })
const tribes = (page: Page, name: string) => page.getByRole('tabpanel', { name }).getByRole('listitem')

/** Opens them on those that the user has joined. */
async function openTribes() {
  const { page } = await app.open(account)
  await openService(page, '福利中心')
  await page.getByRole('button', { name: '向部落的医生提问' }).click()
  await heading(page, '部落').waitFor()
  return page
}

test('a service is bought from the list of tribes, which then shows what is left of it', async () => {
  const page = await openTribes()
  await tab(page, '全部').click()
  const tribe = tribes(page, '全部').filter({ hasText: '儿童哮喘之家' })
  await tribe.getByRole('button', { name: '报告解读 23.9元起' }).click()
  await button(page, '立即购买').click()
  await button(page, '确定支付').click()
  await payInWindow(page, () => button(page, '确认支付').click())
  for (const title of ['顾问服务订单', '报告解读服务说明']) {
    await heading(page, title).waitFor()
    await page.goBack()
  }

  const bought = tribe.getByRole('button', { name: '已购服务 报告解读 1次' })
  await bought.waitFor()
  await tab(page, '已购服务').click()
  await tribes(page, '已购服务').filter({ hasText: '儿童哮喘之家' }).waitFor()
  await tab(page, '全部').click()
  await bought.click()
  await button(page, '报告解读（剩余次数1）').waitFor()
})

test('without a network nobody is told that they belong to no tribe', async () => {
  await app.standIn('POST', 'faults', { path: 'tribe/', kind: 'lost' })
  const page = await openTribes()
  await page.getByText('网络故障').waitFor()
  expect(await page.getByText('您还没有加入部落').count()).toBe(0)

  await app.standIn('DELETE', 'faults')
  await button(page, '重试').click()
  await tribes(page, '我加入的').filter({ hasText: '自由呼吸部落' }).waitFor()
})
