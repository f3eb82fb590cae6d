import { afterEach, expect, test } from 'vitest'
import { account, serveApp } from './harness'

const app = serveApp()
afterEach(() => app.standIn('DELETE', 'faults'))

test('reports belong to the person chosen on the home page, also when they fail to load', async () => {
  const { page } = await app.open(account)
  const tabs = page.getByRole('navigation')
  const reports = page.getByRole('region', { name: '报告' })
  const choose = async (from: string, to: string) => {
    await tabs.getByRole('button', { name: '首页' }).click()
    await page.getByRole('button', { name: `使用人 ${from}` }).click()
    await page.getByRole('dialog').getByRole('button', { name: to }).click()
    await page.getByRole('button', { name: `使用人 ${to}` }).waitFor()
    await tabs.getByRole('button', { name: '报告' }).click()
  }

  await choose('林晓峰', '陈玉兰')
  await reports.getByText('陈玉兰').waitFor()

  await app.standIn('POST', 'faults', { kind: 'lost', path: 'breath/report/latest' })
  await choose('陈玉兰', '林晓峰')
  await reports.getByText('网络故障').waitFor()
  expect(await reports.getByText('陈玉兰').count()).toBe(0)

  await app.standIn('DELETE', 'faults')
  await reports.getByRole('button', { name: '重试' }).click()
  await reports.getByText('林晓峰').waitFor()
})

test('nobody is added twice because the persons could not be loaded', async () => {
  await app.standIn('POST', 'faults', { kind: 'lost', path: 'veridaza/family' })
  const { page } = await app.open(account)
  const retry = page.getByRole('button', { name: '加载失败，重试' })
  await retry.waitFor()
  await page.getByRole('button', { name: '呼吸检测' }).click()
  await page.getByRole('status').getByText('网络请求错误').waitFor()
  expect(await page.getByText('基本信息').count()).toBe(0)

  await app.standIn('DELETE', 'faults')
  await retry.click()
  await page.getByRole('button', { name: '使用人 林晓峰' }).waitFor()
})
