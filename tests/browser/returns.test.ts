/*
 * Plays both sides of a return: the user hands in the application and the parcel number on the
 * page, and the shop's steps are triggered through `app.otherSide`. The steps build on each other,
 * as the page offers the next one only when the other side has acted. A second, shorter test asks
 * for an invoice from the same list.
 */
import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { account, button, heading, openService, serveApp } from './harness'

const app = serveApp()

// Both tests change orders, so each begins from a reset. The setting for the room follows it, so
// that the reset can not undo it.
beforeEach(async () => {
  await app.standIn('POST', 'reset')
  await app.standIn('PUT', 'room/alone', { actAlone: false })
})

const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true })
/**
 * The panel of 售后 also encloses the tab 处理中, so this finds the goods before and after the
 * application.
 */
const bought = (page: Page) =>
  page.getByRole('tabpanel', { name: '售后' }).getByRole('listitem').filter({ hasText: '智能呼吸训练器' })

async function openReturns(page: Page) {
  await openService(page, '商城订单')
  await tab(page, '售后').click()
  await button(page, '申请开票').waitFor()
}

test('goods are given back with photos, and sent with the number of their parcel', async () => {
  const { page } = await app.open(account)
  await openReturns(page)
  await bought(page).getByRole('button', { name: '退货' }).click()
  await page.getByRole('button', { name: '申请原因' }).click()
  await button(page, '质量问题').click()
  const choose = async (name: RegExp, pictures: number) => {
    // The chooser is awaited together with the click that opens it; waiting only afterwards could
    // miss it.
    const [chooser] = await Promise.all([
      page.waitForEvent('filechooser'),
      page.getByRole('button', { name }).click(),
    ])
    // The same file is chosen several times over, so equal pictures have to count separately.
    await chooser.setFiles(Array(pictures).fill('public/icons/icon-192.png'))
  }
  const chosen = page.getByRole('button', { name: /更换图片/ })
  // Six are offered and five kept, with a notice about the limit.
  await choose(/上传凭证/, 6)
  await page.getByText('最多可上传5张图片').waitFor()
  await expect.poll(() => chosen.count()).toBe(5)
  // Choosing again replaces the whole selection, not just the first picture: two are left, where
  // swapping one for two would make six.
  await choose(/更换图片1/, 2)
  await expect.poll(() => chosen.count()).toBe(2)
  await button(page, '提交').click()
  await page.getByText('申请已提交').waitFor()
  // With the application handed in, the goods leave the list of what can be returned.
  await bought(page).waitFor({ state: 'detached' })

  await app.otherSide('智能呼吸训练器', '通过申请')
  await tab(page, '处理中').click()
  await bought(page).getByText('退货中-等待寄回').waitFor()
  await bought(page).getByRole('button', { name: '填写快递单号' }).click()
  await page.getByRole('button', { name: '选择快递公司' }).click()
  await button(page, '京东物流').click()
  await page.getByPlaceholder('点击填写退货快递单号').fill('JD0123456789')
  await button(page, '确认提交').click()

  await bought(page).getByText('退货中-等待收货').waitFor()
  await app.otherSide('智能呼吸训练器', '收到退货')
  await bought(page).getByRole('button', { name: '查看进度' }).click()
  await heading(page, '进度信息').waitFor()
  const steps = page.getByRole('main').getByRole('listitem').getByRole('strong')
  await steps.first().waitFor()
  // The newest step comes first, and the list is compared as a whole, so a missing or doubled step
  // fails too.
  await expect.poll(() => steps.allTextContents()).toEqual(['商家已收货', '审核通过', '等待审核', '提交申请'])
})

test('an invoice is asked for once', async () => {
  const { page } = await app.open(account)
  await openReturns(page)
  await button(page, '申请开票').click()
  await page.getByPlaceholder('请输入发票抬头').fill('林晓峰')
  await page.getByPlaceholder('请输入邮箱').fill('lin@example.com')
  await button(page, '提交开票').click()
  // The button that asked for the invoice now tells its state, and leads to a notice instead of a
  // second form.
  await button(page, '开票中').click()
  await page.getByRole('dialog').getByText('请耐心等待').waitFor()
  await button(page, '关闭').click()
  await heading(page, '订单').waitFor()
})
