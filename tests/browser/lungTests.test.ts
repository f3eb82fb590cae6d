import { beforeEach, expect, test } from 'vitest'
import { account, beginTest, comesToRest, serveApp } from './harness'
import { quickly } from './quickly'

const app = serveApp()

beforeEach(() => app.standIn('POST', 'reset'))

test('an inhale and an exhale test lead to one report, whether or not there is a teaching video', async () => {
  const { page } = await app.open(account)
  await app.standIn('POST', 'faults', { kind: 'status', path: 'appcommon/getsettinggroup' })
  await beginTest(page, '吸气检测')
  await page.getByRole('heading', { name: '吸气检测' }).waitFor()
  await comesToRest(page)
  expect(await page.getByText('服务器响应错误').count()).toBe(0)
  // Inhaled as fast as in life.
  await page.getByRole('button', { name: '呼气测试' }).click()
  await page.getByRole('heading', { name: '呼气检测' }).waitFor()
  await quickly(page, () => page.getByRole('button', { name: '保存' }).click())
  await page.getByRole('button', { name: '查看报告' }).click()

  const [inhaled, exhaled] = await app.savedReports()
  expect(inhaled).toMatchObject({ train_model: 1, breathe_count: 3 })
  expect(exhaled).toMatchObject({ train_model: 2, breathe_count: 3, group_key: inhaled!.group_key })
  const pressure = Number(exhaled!.PkSIn).toFixed(0)
  await page.getByRole('row', { name: 'MEP' }).getByText(pressure, { exact: true }).waitFor()
})

test('a trainer lost in the middle of a breath ends the test and saves nothing', async () => {
  const { page } = await app.open(account)
  await quickly(page, () => beginTest(page, '呼气检测'))
  await expect.poll(() => page.getByLabel('呼气量(ml)').textContent()).not.toBe('0')
  await page.evaluate(() => window.simulator!.trainers.WC.disconnect())
  await page.getByText('设备已断开,请重新连接').waitFor()
  await page.getByRole('heading', { name: '呼吸检测' }).waitFor()
  expect(await app.savedReports()).toEqual([])
})
