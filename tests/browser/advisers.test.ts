import { expect, test } from 'vitest'
import { account, button, heading, openFromFeed, openService, serveApp } from './harness'

const app = serveApp()

test('an adviser is found by service and by name, and earlier searches are offered again', async () => {
  const { page } = await app.open(account)
  await openService(page, '咨询服务')
  await button(page, '查找更多服务').click()
  await heading(page, '为您推荐的顾问').waitFor()
  await button(page, '搜索更多服务').click()

  const tab = page.locator('[role=tabpanel]:not([inert])')
  const advisers = tab.getByRole('listitem')
  await advisers.filter({ hasText: '健康指导 90天' }).first().waitFor()

  // What is new in a tribe counts until it has been opened.
  const news = advisers.filter({ hasText: '自由呼吸部落' }).getByText('2', { exact: true })
  await news.click()
  await button(page, '退出').waitFor()
  await page.goBack()
  await news.waitFor({ state: 'detached' })

  await page.getByRole('tab', { name: '报告解读' }).click()
  await advisers.filter({ hasText: '过敏克星' }).getByText('报告解读 5次').waitFor()

  const field = tab.getByPlaceholder('输入搜索的内容')
  await field.fill('张晓梅')
  await field.press('Enter')
  await expect.poll(() => advisers.count()).toBe(1)
  await advisers.filter({ hasText: '儿童哮喘之家' }).waitFor()

  await tab.getByRole('button', { name: '清空' }).click()
  await tab.getByRole('button', { name: '张晓梅' }).click()
  await advisers.filter({ hasText: '儿童哮喘之家' }).waitFor()
})

test('guidance is bought as far as the payment, once the user agrees to what the adviser will see', async () => {
  const { page } = await app.open(account)
  await openFromFeed(page, '大家问得最多的一百个问题')
  await page.getByRole('button', { name: '健康指导' }).click()
  await page.frameLocator('iframe[title$=服务说明]').getByText('顾问陪您管理呼吸').waitFor()
  await button(page, '立即购买').click()
  await button(page, '30天').click()
  await button(page, '确定支付').click()
  await button(page, '同意并购买').click()
  await page.getByText('请仔细阅读并同意').waitFor()
  await page.getByRole('checkbox').check()

  // The box is ticked anew each time.
  await button(page, '取消').click()
  await button(page, '确定支付').click()
  expect(await page.getByRole('checkbox').isChecked()).toBe(false)
  await page.getByRole('button', { name: '《关于授权顾问查看报告等说明》' }).click()
  await heading(page, '用户授权开通顾问服务协议').waitFor()
  await page.goBack()
  await page.getByRole('checkbox').check()
  await button(page, '同意并购买').click()

  await heading(page, '支付').waitFor()
  await page.getByText('￥168').last().waitFor()
  const orders = await app.standIn<unknown[]>('GET', 'requests?path=thirdproduct/tribe-user/item-purchase')
  expect(orders).toHaveLength(1)
})
