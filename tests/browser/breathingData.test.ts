import { expect, test } from 'vitest'
import { account, button, heading, holdAnswer, serveApp } from './harness'

const app = serveApp()

test('breathing data begin with the trainings, and follow three indicators over a week, a month and a quarter', async () => {
  const { page } = await app.open(account)
  const restIsAnswered = await holdAnswer(page, /home-data/)
  await page.goto(`${app.origin()}/?extmsg=${encodeURIComponent('{"type":108}')}`)
  // The indicators don't wait for the rest.
  const chart = page.getByRole('img', { name: '最大呼气压' })
  await chart.waitFor()
  expect(await heading(page, '我的训练').count()).toBe(0)
  await restIsAnswered()
  const training = await heading(page, '我的训练').elementHandle()
  expect((await training!.boundingBox())!.y).toBeLessThan(100)

  const measured: number[] = []
  for (const range of ['近1周', '近1月', '近1季度']) {
    await page.getByRole('radio', { name: range }).click()
    await page.getByText(`${range}平均`).first().waitFor()
    measured.push((await chart.getAttribute('aria-label'))!.split(', ').length - 1)
  }
  const [week, month, quarter] = measured as [number, number, number]
  expect([week < month, month < quarter]).toEqual([true, true])

  await chart.locator('svg rect').tap()
  await chart.locator('svg text').waitFor()

  await button(page, '详细报告').click()
  await heading(page, '岚拓肺功能评估报告').waitFor()
})
