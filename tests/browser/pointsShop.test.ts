import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, openService, serveApp } from './harness'

const app = serveApp()

const goods = (page: Page, name: string) => page.getByRole('button', { name })

const submissions = () =>
  app.standIn<unknown[]>('GET', 'requests?path=veridaza/ordervirtual/ordervirtualsubmit')

test('beans buy what is shipped, and a card that comes with its code', async () => {
  const { page, context } = await app.open(account)
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await openService(page, '呼吸精选')
  await goods(page, '呼吸训练打卡本').click()
  await button(page, '立即兑换').click()
  await page.getByText('建国路89号院3号楼1201室').waitFor()
  await button(page, '提交订单').dblclick()
  await heading(page, '等待发货').waitFor()
  expect(await submissions()).toHaveLength(1)

  await page.goBack()
  await heading(page, '商品信息').waitFor()
  await page.goBack()
  await button(page, '全部积分').click()
  await button(page, '100-1000').click()
  // Waits until the filter has taken effect, so that the next click meets the new list.
  await goods(page, '呼吸训练打卡本').waitFor({ state: 'detached' })
  await goods(page, '视频会员月卡').click()
  await button(page, '立即兑换').click()
  await button(page, '立即支付').click()
  await button(page, '复制').first().click()
  await page.getByText('复制成功').waitFor()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(/^88\d+ OMB\d+$/)
})

test('an exchange whose answer gets lost is found among the orders, though the app was closed meanwhile', async () => {
  const { page } = await app.open(account)
  const openSheet = async () => {
    await openService(page, '呼吸精选')
    await goods(page, '商城满减券').click()
    await button(page, '立即兑换').click()
  }
  await openSheet()
  // fetch lets the request reach the back end and abort then drops the answer, so the order exists
  // while the app sees a network failure.
  await page.route('**/ordervirtualsubmit', async (route) => {
    await route.fetch()
    await route.abort()
  })
  // The log may already hold submissions from the test above, so the later count is compared with
  // this one.
  const before = await submissions()
  await button(page, '立即支付').click()
  await page.getByText('订单可能已提交，请先查看订单').waitFor()
  await page.reload()
  await openSheet()
  // The reload has emptied the page's memory, yet this press must lead to the existing order
  // instead of sending another.
  await button(page, '立即支付').click()
  await button(page, '查看订单').click()
  const newest = page.getByRole('tabpanel', { name: '全部' }).getByRole('listitem').first()
  await newest.filter({ hasText: '商城满减券' }).waitFor()
  expect(await submissions()).toHaveLength(before.length + 1)
})
