import { expect, test } from 'vitest'
import { account, button, heading, serveApp } from './harness'

const app = serveApp()

test('a doctor is found by region, service and name', async () => {
  const { page } = await app.open(account)
  await button(page, '我的').click()
  await button(page, '找医生').click()
  const doctors = page.getByRole('listitem').filter({ hasText: '问诊人次' })
  await doctors.filter({ hasText: '王建国' }).waitFor()

  await button(page, '全国').click()
  await button(page, '广东省').click()
  await button(page, '深圳市').click()
  await button(page, '南山区').click()
  await button(page, '广东省深圳市南山区').waitFor()
  await expect.poll(() => doctors.count()).toBe(3)

  await button(page, '筛选').click()
  await button(page, '图文问诊').click()
  // The back key leaves the filter, not the page, and what was chosen there waits for the next search.
  await page.goBack()
  await expect.poll(() => button(page, '筛选').getAttribute('aria-expanded')).toBe('false')
  await expect.poll(() => doctors.count()).toBe(3)
  const field = page.getByPlaceholder('请输入医生、医院、科室名称搜索')
  await field.fill('呼吸内科')
  await field.press('Enter')
  await expect.poll(() => doctors.count()).toBe(1)

  await doctors.click()
  await heading(page, '医生介绍').waitFor()
  await page.getByText('深圳南山康复医院').last().waitFor()
})
