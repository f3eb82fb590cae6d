import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { account, button, heading, serveApp } from './harness'
import { quickly, quicklyUntil } from './quickly'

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
  await quickly(page, () => heading(page, '检查单').waitFor())
  await button(page, '开始评估').click()
  await page.evaluate(() => void setInterval(() => window.simulator!.trainers.WC.breathe(), 200))
}

/** Inhales, and holds the breath into this second of it, or a later one on a busy machine. Answers which it was. */
async function inhale(page: Page, { presses = false, holds = 1 } = {}) {
  await heading(page, '吸入给药评估').waitFor()
  await page.getByText('0.00').waitFor({ state: 'detached' })
  if (presses) await button(page, '确认').click()
  await quicklyUntil(page, '结束')
  const held = await page.getByRole('dialog', { name: '屏气' }).evaluate(async (dialog, holds) => {
    const second = () => 11 - Number(dialog.querySelector('output')!.textContent)
    let held = 0
    // A second counts a moment after it has begun.
    while (held < holds || held !== second()) {
      held = second()
      await new Promise((resolve) => setTimeout(resolve, 200))
    }
    dialog.querySelector('button')!.click()
    return held
  }, holds)
  await quickly(page, () => heading(page, '测量详情').waitFor())
  return held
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
  const first = await inhale(page, { presses: true, holds: 3 })
  await button(page, '再来一次').click()
  const second = await inhale(page)
  await page.getByRole('tab', { name: '测量1' }).click()
  await button(page, '使用本次').click()
  await button(page, '已使用').waitFor()
  await button(page, '切换装置').click()
  const third = await inhale(page)
  await button(page, '完成').click()

  await heading(page, '对比分析').waitFor()
  const [chosen, repeated, other] = await assessed()
  expect([chosen, repeated, other]).toMatchObject([
    { apparatus_id: 1, medicine_bht: first, type: 3 },
    { apparatus_id: 1, medicine_bht: second, tsln: 999 },
    { apparatus_id: 3, medicine_bht: third, group_key: chosen!.group_key },
  ])
  expect(chosen!.tsln).toBeLessThan(4)
  await page.getByRole('row', { name: `屏气时间 ${first}s ${third}s` }).waitFor()

  await button(page, '生成报告').click()
  await heading(page, '吸入给药评估报告').waitFor()
  await page.getByText(`${SPRAY}：`).waitFor()
  await page.goBack()
  await button(page, '吸入给药评估').waitFor()
})

test('a trainer lost while the last details are read costs no report', async () => {
  const { page } = await app.open(account)
  await beginAssessment(page, POWDER)
  await inhale(page)
  await page.evaluate(() => window.simulator!.trainers.WC.disconnect())
  await button(page, '完成').click()
  await button(page, '生成报告').click()
  await heading(page, '吸入给药评估报告').waitFor()
  await page.getByText(`${POWDER}：`).waitFor()
})
