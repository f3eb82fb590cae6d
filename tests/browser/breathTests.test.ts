import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { account, serveApp } from './harness'

const app = serveApp()

beforeEach(() => app.standIn('POST', 'reset'))

async function openTests(page: Page) {
  await page.getByRole('button', { name: '呼吸检测' }).click()
  await page.getByRole('heading', { name: '呼吸检测' }).waitFor()
}

/** Begins a test on a trainer that has yet to be connected. */
async function begin(page: Page, name: string) {
  await page.getByRole('button', { name }).click()
  await page.getByRole('button', { name: 'WC01230001' }).click()
  await page.getByRole('heading', { name: '设备绑定' }).waitFor({ state: 'detached' })
}

/** The simulated patient needs no rest between breaths. */
const hurry = (page: Page) =>
  page.evaluate(() => void setInterval(() => window.simulator!.trainers.WC.breathe(), 500))

test('an inhale and an exhale test lead to one report', async () => {
  const { page } = await app.open(account)
  await openTests(page)
  await hurry(page)
  await begin(page, '吸气检测')
  const result = page.getByRole('dialog', { name: '操作提示' })
  await result.getByRole('button', { name: '呼气测试' }).click({ timeout: 30_000 })
  await page.getByRole('heading', { name: '呼气检测' }).waitFor()
  await result.getByRole('button', { name: '保存' }).click({ timeout: 40_000 })
  await page.getByRole('button', { name: '查看报告' }).click()

  const [inhaled, exhaled] = await app.savedReports()
  expect(inhaled).toMatchObject({ train_model: 1, breathe_count: 3 })
  expect(exhaled).toMatchObject({ train_model: 2, breathe_count: 3, group_key: inhaled!.group_key })
  const pressure = Number(exhaled!.PkSIn).toFixed(0)
  await page.getByRole('row', { name: 'MEP' }).getByText(pressure, { exact: true }).waitFor()
})

test('three coughs lead to a report of their own', async () => {
  const { page } = await app.open(account)
  await openTests(page)
  await begin(page, '咳嗽峰流速')
  await page.getByRole('button', { name: '保存' }).click({ timeout: 30_000 })
  const best = page.getByRole('row', { name: '最佳值' })
  await best.waitFor()
  const [{ PkFlo }] = (await app.savedReports()) as [{ PkFlo: number }]
  await best.getByText((PkFlo * 60).toFixed(0)).waitFor()
})

test('a result made without a network outlives the app, and goes up once from two windows', async () => {
  const { page, context } = await app.open(account)
  await openTests(page)
  await hurry(page)
  await begin(page, '咳嗽峰流速')
  await app.standIn('POST', 'faults', { kind: 'lost', path: 'breath/report' })
  await page.getByRole('button', { name: '保存' }).click({ timeout: 30_000 })
  await page.getByText('由于网络问题咳嗽峰流速数据暂时保存到本地').waitFor()
  await app.standIn('DELETE', 'faults')

  await page.reload()
  const other = await context.newPage()
  await other.goto(app.origin())
  for (const window of [page, other]) await window.getByRole('button', { name: '呼吸检测' }).click()
  await app.standIn('POST', 'faults', { kind: 'delay', delay: 1000, path: 'breath/report' })
  for (const window of [page, other]) await window.getByRole('button', { name: '上传数据' }).click()
  for (const window of [page, other]) await window.getByText('上传成功').waitFor()
  const [lost, ...uploaded] = await app.savedReports()
  expect(uploaded).toEqual([lost])
})

test('finished coughs are safe while the user is asked about them, and gone when they are repeated', async () => {
  const { page } = await app.open(account)
  await openTests(page)
  await hurry(page)
  await begin(page, '咳嗽峰流速')
  await page.getByRole('button', { name: '重测' }).click({ timeout: 30_000 })
  await page.getByRole('button', { name: '保存' }).waitFor({ timeout: 30_000 })
  await page.reload()
  await page.getByRole('button', { name: '呼吸检测' }).click()
  await page.getByRole('button', { name: '上传数据' }).click()
  await page.getByText('上传成功').waitFor()
  expect(await app.savedReports()).toHaveLength(1)
})

test('a result that nobody waits for is saved, but neither opens its report nor holds up the next test', async () => {
  const { page } = await app.open(account)
  await openTests(page)
  await hurry(page)
  await begin(page, '咳嗽峰流速')
  await app.standIn('POST', 'faults', { kind: 'delay', delay: 3000, path: 'breath/report' })
  await page.getByRole('button', { name: '保存' }).click({ timeout: 30_000 })
  await page.getByText('保存中...').waitFor()
  const answered = page.waitForResponse((response) => response.url().endsWith('breath/report'))
  await page.goBack()
  await page.goBack()
  await page.getByRole('heading', { name: '呼吸检测' }).waitFor()
  await page.getByRole('button', { name: '吸气检测' }).click()
  await page.getByRole('heading', { name: '吸气检测' }).waitFor()
  await answered
  await page.waitForTimeout(300)
  await page.getByRole('heading', { name: '吸气检测' }).click()
})

test('a trainer lost in the middle of a breath ends the test and saves nothing', async () => {
  const { page } = await app.open(account)
  await openTests(page)
  await begin(page, '呼气检测')
  await expect.poll(() => page.getByLabel('呼气量(ml)').textContent()).not.toBe('0')
  await page.evaluate(() => window.simulator!.trainers.WC.disconnect())
  await page.getByText('设备已断开,请重新连接').waitFor()
  await page.getByRole('heading', { name: '呼吸检测' }).waitFor()
  expect(await app.savedReports()).toEqual([])
})
