import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, openService, serveApp } from './harness'

const app = serveApp()

const region = (page: Page) => page.getByRole('button', { name: /^所在地址/ })
const card = (page: Page, name: string) => page.getByRole('listitem').filter({ hasText: name })
const shows = (page: Page, label: string) =>
  page.locator(`[role=slider][aria-valuetext="${label}"]`).waitFor()

test('an order goes to a new address, whose region is picked or found by the phone', async () => {
  const { page, context } = await app.open(account)
  await context.grantPermissions(['geolocation'])
  await context.setGeolocation({ latitude: 39.9, longitude: 116.4 })
  await openService(page, '商品详情')
  await button(page, '立即购买').click()
  await page.getByRole('button', { name: '林晓峰' }).click()

  await button(page, '新建收货地址').click()
  await page.getByLabel('收货人').fill('周小满')
  await page.getByRole('textbox', { name: '手机号码' }).fill('13700000000')
  await page.getByLabel('详细地址').fill('东街口1号')
  await button(page, '保存').click()
  await page.getByText('请设置地区').waitFor()
  await region(page).click()
  const [provinces, cities] = await page.getByRole('slider').all()
  // Playwright's own click would first scroll the wheel, which then comes to rest after the tap.
  await provinces!.getByText('福建省').dispatchEvent('click')
  await shows(page, '鼓楼区')
  await cities!.press('ArrowDown')
  await shows(page, '思明区')
  await button(page, '确定').click()
  await button(page, '所在地址 福建省厦门市思明区').waitFor()
  // Left without a choice, the wheels change nothing.
  await region(page).click()
  await button(page, '取消').click()
  await button(page, '保存').click()
  await card(page, '福建省 厦门市 思明区 东街口1号').getByText('137****0000').waitFor()

  await card(page, '周小满').getByRole('button', { name: '编辑' }).click()
  await button(page, '定位').click()
  await button(page, '所在地址 北京市朝阳区').waitFor()
  await page.getByRole('switch', { name: '设置默认地址' }).click()
  await button(page, '保存').click()
  await card(page, '北京市 北京城区 朝阳区 东街口1号').getByText('默认').waitFor()
  await expect.poll(() => card(page, '默认').count()).toBe(1)

  await card(page, '林晓峰').getByRole('button', { name: '删除' }).click()
  await button(page, '确定').click()
  await card(page, '林晓峰').waitFor({ state: 'detached' })
  await card(page, '陈玉兰').getByRole('button', { name: '选择此地址' }).click()
  await heading(page, '结算').waitFor()
  await page.getByRole('button', { name: '陈玉兰' }).waitFor()
})

test('a coupon leads to where it can be used', async () => {
  const { page } = await app.open(account)
  await openService(page, '我的优惠券')
  await page.getByRole('button', { name: '问诊立减券' }).click()
  await heading(page, '找医生').waitFor()
  await page.goBack()
  await page.goBack()
  await openService(page, '我的优惠券')
  await button(page, '全部').click()
  await page.getByRole('button', { name: '新春折扣券' }).last().click()
  await page.getByRole('button', { name: '新春折扣券' }).first().click()
  await heading(page, '呼吸商城').waitFor()
})
