import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, comesToRest, heading, logInAgain, payInWindow, serveApp } from './harness'

const app = serveApp()

/** From the list of doctors to the question who is ill. */
async function beginToConsult(page: Page, way: string) {
  await button(page, '我的').click()
  await button(page, '找医生').click()
  await page.getByText('王建国').click()
  await page.getByRole('button', { name: way }).click()
  await button(page, '开始问诊').click()
  await button(page, '知道了').click()
  await page.getByRole('button', { name: '林晓峰' }).click()
}

/** From the list of doctors to the description of the illness. */
async function consult(page: Page, way: string) {
  await beginToConsult(page, way)
  await page.getByPlaceholder('请输入疾病名称').fill('支气管哮喘')
  await page.getByRole('checkbox').check()
  await button(page, '下一步').click()
  await page.getByRole('textbox', { name: '请描述您的病情' }).fill('夜里咳嗽，早上胸闷，已经两周了')
}

async function bottomOf(element: Locator) {
  const { y, height } = (await element.boundingBox())!
  return y + height
}

const shownTab = (page: Page) => page.getByRole('tab', { selected: true })

test('a doctor is consulted with a picture and a coupon, and the paid booking leaves no page behind', async () => {
  const { page } = await app.open(account)
  await consult(page, '图文咨询')
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '上传图片' }).click(),
  ])
  await chooser.setFiles(['public/icons/icon-192.png', 'public/icons/icon-512.png'])
  // Two quick taps take only one of them away.
  await button(page, '删除图片1').dblclick()
  await button(page, '删除图片2').waitFor({ state: 'detached' })
  await button(page, '查看图片1').waitFor()
  await button(page, '开始问诊').click()

  await page.getByRole('button', { name: '可选优惠券' }).click()
  await page.getByRole('button', { name: '立减10.1元' }).click()
  await page.getByText('￥19.9').waitFor()
  await payInWindow(page, () => button(page, '确认支付').click())

  await heading(page, '我的问诊').waitFor()
  await expect.poll(() => shownTab(page).textContent()).toBe('待接诊')
  await page.goBack()
  await heading(page, '找医生').waitFor()
})

test('a call is booked, and whoever leaves the cashier finds the order among the unpaid ones', async () => {
  const { page } = await app.open(account)
  await consult(page, '电话咨询')
  await button(page, '下一步').click()
  await page.getByRole('button', { name: '明日上午' }).click()
  expect(await page.getByLabel('联系方式').inputValue()).toBe(account.phone)
  await button(page, '开始问诊').click()

  await heading(page, '收银台').waitFor()
  await page.goBack()
  await button(page, '确认离开').click()
  await expect.poll(() => shownTab(page).textContent()).toBe('待付款')
  await page.getByText('[电话问诊]').first().waitFor()
  await page.goBack()
  await button(page, '找医生').waitFor()
})

test('who has to log in again at the cashier finds nothing in front that would order once more', async () => {
  const { page } = await app.open(account)
  await consult(page, '图文咨询')
  await button(page, '开始问诊').click()
  await heading(page, '收银台').waitFor()
  await comesToRest(page)
  await app.standIn('POST', 'faults', { kind: 'answer', path: 'veridaza/inquiry-order', code: 401, times: 1 })
  await button(page, '确认支付').click()
  await logInAgain(page)
  await button(page, '呼吸检测').click()
})

test('where large texts fill the screen, who has forgotten something sees what', async () => {
  const { page } = await app.open({ ...account, size: { width: 360, height: 640 }, textScale: 2 })
  await beginToConsult(page, '图文咨询')
  await button(page, '下一步').click()
  const notice = page.getByRole('status').getByText('请输入疾病名称')
  const field = page.getByPlaceholder('请输入疾病名称')
  const room = async () => (await notice.boundingBox())!.y - (await bottomOf(field))
  await expect.poll(room).toBeGreaterThan(0)
})
