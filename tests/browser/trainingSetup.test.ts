import { beforeEach, expect, test } from 'vitest'
import { account, button, heading, openTrainingSetup, serveApp } from './harness'
import { quickly } from './quickly'

const app = serveApp()

beforeEach(() => app.standIn('POST', 'reset'))

test('after one consent an exhale training starts against a load, which is there again after a reload', async () => {
  const { page } = await app.open(account)
  await openTrainingSetup(page)
  const notice = page.getByRole('dialog', { name: '风险提示' })
  await notice.getByText('请先咨询医生').waitFor()
  await page.goBack()
  await button(page, '拒绝').click()
  await heading(page, '呼吸训练').waitFor({ state: 'detached' })

  await openTrainingSetup(page)
  await button(page, '我已知晓并同意').click()
  await notice.waitFor({ state: 'detached' })
  await heading(page, '呼吸训练').and(page.locator(':focus')).waitFor()
  await button(page, '呼气训练').click()
  await button(page, '手动').click()
  await page.getByRole('button', { name: '训练阻抗' }).click()
  const wheel = page.getByRole('slider', { name: '请选择' })
  for (const load of [7, 8, 9, 10]) {
    await wheel.press('ArrowDown')
    await expect.poll(() => wheel.getAttribute('aria-valuetext')).toBe(`${load} cmH2O`)
  }
  await button(page, '确定').click()
  await button(page, '训练阻抗 10cmH2O').waitFor()

  await button(page, '开始').click()
  await quickly(page, async () => {
    await page.getByRole('button', { name: 'WC01230001' }).click()
    await heading(page, '呼气训练').waitFor()
  })
  await page.getByText('手动模式 - 当前阻抗:10cmH2O').waitFor()

  await page.reload()
  await openTrainingSetup(page)
  await button(page, '呼气训练').click()
  await button(page, '训练阻抗 10cmH2O').waitFor()
  expect(await notice.count()).toBe(0)
})

test('a trainer that may not be used for inhalers is refused for assessing and for practising', async () => {
  const { page } = await app.open(account)
  await button(page, '吸入给药评估').click()
  await page.getByText('软雾吸入剂').click()
  await button(page, '下一步').click()
  await button(page, '开始评估').click()
  await quickly(page, async () => {
    await page.getByRole('button', { name: 'RC01230008' }).click()
    await heading(page, '设备绑定').waitFor({ state: 'detached' })
  })
  await button(page, '开始评估').click()
  await page.getByText('当前设备不支持评估,请更换设备').waitFor()
  await button(page, '修改').click()
  await page.goBack()

  await openTrainingSetup(page)
  await button(page, '我已知晓并同意').click()
  await button(page, '吸入给药训练').click()
  await page.getByText('沙丁胺醇').waitFor()
  await button(page, '开始').click()
  await page.getByText('当前设备不支持该功能,请更换设备').waitFor()
})
