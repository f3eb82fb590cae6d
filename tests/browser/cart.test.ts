import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, openService, payInWindow, serveApp } from './harness'

const app = serveApp()

/** Opens the app with a shop that does only what it's told here. */
async function open() {
  // Both settings are awaited before the app loads, so that its very first requests already meet
  // them.
  await app.standIn('POST', 'reset')
  await app.standIn('PUT', 'room/alone', { actAlone: false })
  return (await app.open(account)).page
}

async function useCoupon(page: Page, title: string) {
  await button(page, '优惠券 优惠券').click()
  await page.getByRole('button', { name: title }).click()
  await button(page, '完成').click()
}

test('goods from the cart go to a new address with a coupon, are paid, received and reviewed with photos', async () => {
  const page = await open()
  await openService(page, '商品详情')
  await button(page, '加入购物车').click()
  await page.getByText('加入购物车!').waitFor()
  await page.getByRole('button', { name: /^购物车/ }).click()
  // Unticked goods are not ordered: the oximeter must still lie in the cart after the purchase.
  await page.getByRole('checkbox', { name: '指夹血氧仪' }).uncheck()
  const oximeter = page.getByRole('listitem').filter({ hasText: '指夹血氧仪' })
  // Measured again on each call, to compare the layout before and after other pages were opened.
  const leftOfPrice = async () => (await oximeter.getByText('￥199.9').boundingBox())?.x
  const left = await leftOfPrice()
  const trainer = page.getByRole('listitem').filter({ hasText: '智能呼吸训练器' })
  // Two steps up and one down leave one piece more than before. The total is awaited next, so
  // checkout doesn't start with an older amount.
  await trainer.getByRole('button', { name: '增加' }).dblclick()
  await trainer.getByRole('button', { name: '减少' }).click()
  await page.getByText('￥2598', { exact: true }).waitFor()
  await button(page, '去结算').click()
  await button(page, '同意').click()

  await page.getByRole('button', { name: '林晓峰' }).click()
  await button(page, '新建收货地址').click()
  await page.getByLabel('收货人').fill('何秋月')
  await page.getByRole('textbox', { name: '手机号码' }).fill('13700001111')
  await page.getByRole('button', { name: '所在地址' }).click()
  await button(page, '确定').click()
  await page.getByLabel('详细地址').fill('东华门街道5号')
  await button(page, '保存').click()
  const address = page.getByRole('listitem').filter({ hasText: '何秋月' })
  await address.getByRole('button', { name: '选择此地址' }).click()
  await page.getByRole('button', { name: '何秋月' }).waitFor()

  await useCoupon(page, '会员现金券')
  // The order is sent only once the discount shows, otherwise it could go out at the full price.
  await page.getByText('已节省: 100.00元').waitFor()
  await button(page, '提交订单').click()
  // The click is handed over as a function, which lets the helper prepare for the payment window
  // before it opens.
  await payInWindow(page, () => button(page, '确认支付').click())
  await heading(page, '等待发货').waitFor()
  await page.getByText('何秋月').waitFor()

  await page.goBack()
  await heading(page, '购物车').waitFor()
  await oximeter.waitFor()
  // Polled, because the bought goods may vanish a moment after the list appears.
  await expect.poll(() => page.getByRole('listitem').count()).toBe(1)
  // The pages opened meanwhile have brought styles of their own.
  expect(await leftOfPrice()).toBe(left)
  // Waiting for each page keeps two steps back from running into one another.
  for (const title of ['智能呼吸训练器', '全部服务']) {
    await page.goBack()
    await page.getByText(title).first().waitFor()
  }
  await page.goBack()

  // Shipping comes before the list of orders to be received is opened, so that the order is there
  // to be confirmed.
  await app.otherSide('智能呼吸训练器', '发货')
  await openService(page, '待收货订单')
  // A locator is looked up anew at each use, so this one also finds the order under the next tab.
  const order = page.getByRole('listitem').filter({ hasText: '智能呼吸训练器' }).first()
  await order.getByRole('button', { name: '确认收货' }).click()
  await page.getByRole('tab', { name: '已完成' }).click()
  await order.getByRole('button', { name: '评价' }).click()
  await page.getByPlaceholder('商品怎么样？').fill('每天都用，很好')
  // The wait for the file chooser has to begin before the click, or the event could pass
  // unnoticed.
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '上传图片' }).click(),
  ])
  await chooser.setFiles(['public/icons/icon-192.png', 'public/icons/icon-512.png'])
  await button(page, '发布').click()
  await page.getByText('评论成功').waitFor()
  const [{ data }] = await app.standIn<[{ data: { shopcomment: { images: string }[] } }]>(
    'GET',
    'requests?path=veridaza/mirtshopcomment/shopcomment',
  )
  // The pictures travel as one string parted by commas: two files give "a,b", which splits into
  // two.
  expect(data.shopcomment[0]?.images.split(',')).toHaveLength(2)
})

test('what a coupon pays for wholly needs no payment', async () => {
  const page = await open()
  await openService(page, '呼吸商城')
  await page.getByText('训练器吹嘴 一次性 50只装').click()
  await button(page, '立即购买').click()
  await useCoupon(page, '会员现金券')
  await page.getByText('￥0', { exact: true }).waitFor()
  // The second click of the pair must not order again, which the single recorded request proves at
  // the end.
  await button(page, '提交订单').dblclick()
  await page.getByText('下单成功').waitFor()
  await button(page, '全部服务').waitFor()
  expect(await app.standIn('GET', 'requests?path=veridaza/order/ordersubmit')).toHaveLength(1)
})
