import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { account, button, heading, serveApp } from './harness'

const app = serveApp()

beforeEach(() => app.standIn('POST', 'reset'))

const SPRAY = '压力定量气雾剂'
const POWDER = '多剂量干粉吸入器'

/** The simulated patient inhales as soon as the page waits for it. */
async function beginAssessment(page: Page, ...inhalers: string[]) {
  await button(page, '吸入给药评估').click()
  for (const name of inhalers) await page.getByRole('checkbox', { name }).click()
  await button(page, '下一步').click()
  await button(page, '开始评估').click()
  await page.getByRole('button', { name: 'WC01230001' }).click()
  await heading(page, '检查单').waitFor()
  await button(page, '开始评估').click()
  await page.evaluate(() => void setInterval(() => window.simulator!.trainers.WC.breathe(), 200))
}

/** Inhales, and holds the breath into this second of it. */
async function inhale(page: Page, { presses = false, holds = 1 } = {}) {
  await heading(page, '吸入给药评估').waitFor()
  await page.getByText('0.00').waitFor({ state: 'detached' })
  if (presses) await button(page, '确认').click()
  const hold = page.getByRole('dialog', { name: '屏气' })
  await hold.getByText(String(11 - holds), { exact: true }).waitFor()
  await hold.getByRole('button').click()
  await heading(page, '测量详情').waitFor()
}

async function assessed() {
  const requests = await app.standIn<{ data: Record<string, number> }[]>(
    'GET',
    'requests?path=partner/medicine/breath/save',
  )
  return requests.map(({ data }) => data)
}

test('two inhalers are assessed and compared by the inhalations that the patient chose', async () => {
  const { page } = await app.open(account)
  await beginAssessment(page, SPRAY, POWDER)
  await inhale(page, { presses: true, holds: 3 })
  await button(page, '再来一次').click()
  await inhale(page)
  await page.getByRole('tab', { name: '测量1' }).click()
  await button(page, '使用本次').click()
  await button(page, '已使用').waitFor()
  await button(page, '切换装置').click()
  await inhale(page)
  await button(page, '完成').click()

  await heading(page, '对比分析').waitFor()
  const [chosen, repeated, other] = await assessed()
  expect([chosen, repeated, other]).toMatchObject([
    { apparatus_id: 1, medicine_bht: 3, type: 3 },
    { apparatus_id: 1, medicine_bht: 1, tsln: 999 },
    { apparatus_id: 3, medicine_bht: 1, group_key: chosen!.group_key },
  ])
  expect(chosen!.tsln).toBeLessThan(4)
  await page.getByRole('row', { name: '屏气时间 3s 1s' }).waitFor()

  await button(page, '生成报告').click()
  await heading(page, '吸入给药评估报告').waitFor()
  await page.getByText(`${SPRAY}：`).waitFor()
  await page.goBack()
  await button(page, '吸入给药评估').waitFor()
}, 90_000)

test('a trainer lost while the last details are read costs no report', async () => {
  const { page } = await app.open(account)
  await beginAssessment(page, POWDER)
  await inhale(page)
  await page.evaluate(() => window.simulator!.trainers.WC.disconnect())
  await button(page, '完成').click()
  await button(page, '生成报告').click()
  await heading(page, '吸入给药评估报告').waitFor()
  await page.getByText(`${POWDER}：`).waitFor()
}, 60_000)
