import { expect, test } from 'vitest'
import { account, button, heading, openService, serveApp } from './harness'

const app = serveApp()

test('a therapy of more than five seconds is saved on leaving, and a message opens its report', async () => {
  const { page } = await app.open(account)
  await openService(page, '振动正压通气')
  await button(page, '知晓并同意').click()
  await button(page, '开始振动正压通气').click()
  await page.getByRole('button', { name: 'WC01230001' }).click()
  await heading(page, '设备绑定').waitFor({ state: 'detached' })
  await button(page, '开始振动正压通气').click()
  await page.getByText(/^([5-9]|\d\d)\.\ds$/).waitFor()
  await page.goBack()
  await button(page, '保存并退出').click()
  await heading(page, '振动正压通气').waitFor({ state: 'detached' })

  const { FEF50, breathe_count, tone_count } = (await app.savedReports())[0]!
  expect(FEF50).toBeCloseTo(12, 0)
  expect(breathe_count).toBeGreaterThanOrEqual(2500)
  // The simulated patient blows for 3.5 seconds at a time. Where the machine falters, one breath counts as two.
  expect(tone_count).toBeGreaterThanOrEqual(2)
  const workers = page.workers().map((worker) => worker.url())
  expect(workers, 'the page needn’t pack the wave itself').toContainEqual(
    expect.stringContaining('textWorker'),
  )

  await page.reload()
  await openService(page, '振动正压通气报告')
  await page.getByText(`本次训练共完成了${tone_count}口气`).waitFor()
  await page.getByRole('row', { name: '振动频率' }).getByText(FEF50.toFixed(2)).first().waitFor()
})
