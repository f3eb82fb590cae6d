/*
 * Opens single reports by a service entry or by a message in the address, and compares what they
 * show with the record of the back end. Expected figures come from the unsealed answer where the
 * test reads along, and are fixed texts otherwise. The last test has the back end refuse once, and
 * then asks again.
 */
import { expect, test } from 'vitest'
import { defaultKeyText, type Sealed, unseal } from '../../standin/wire'
import { account, button, heading, openService, serveApp } from './harness'

const app = serveApp()

test('a message opens a report with the figures of its record, whatever else it claims', async () => {
  const { page } = await app.open(account)
  // The wait starts before the page is opened, as an answer that came earlier would be missed.
  const answer = page.waitForResponse((response) => response.url().includes('breath/record/breath-detail'))
  await openService(page, '呼气训练报告')
  const sealed = (await (await answer).json()) as Sealed
  const { data } = unseal(sealed, defaultKeyText) as { data: Record<string, string> }
  // The table shows whole numbers: a record of 87.6 is looked for as 88, and `exact` keeps 188
  // from matching.
  await page
    .getByRole('row', { name: '最大呼气压' })
    .getByText(Number(data.PkSIn).toFixed(0), { exact: true })
    .first()
    .waitFor()
  // Counts the rows whose name begins with a number and a space; there must be exactly ten.
  await expect.poll(() => page.getByRole('row', { name: /^\d+ / }).count()).toBe(10)

  const jzrInfo = { id: 99, name: '张三', age: 60 }
  // The record's id is real, the person is not: the report has to name the record's own person
  // below.
  const claim = { type: 111, breath_id: data.id, train_model: 1, jzrInfo }
  await page.goto(`${app.origin()}/?extmsg=${encodeURIComponent(JSON.stringify(claim))}`)
  await heading(page, '呼气训练报告').waitFor()
  await page.getByRole('definition').getByText('林晓峰', { exact: true }).waitFor()
  await button(page, '返回').click()
  await button(page, '使用人 林晓峰').waitFor()
})

test('with the largest texts the first screen of a report has results', async () => {
  const { page } = await app.open({ ...account, textScale: 2 })
  await openService(page, '呼气训练报告')
  const { y, height } = (await page.getByRole('row', { name: '最大呼气压' }).first().boundingBox())!
  // The lower edge of the row must lie within the screen: a row at 600 with a height of 50 ends at
  // 650.
  expect(y + height).toBeLessThan(page.viewportSize()!.height)
})

test('a therapy shows its pressure wave around the highest frequency', async () => {
  const { page } = await app.open(account)
  await openService(page, '振动正压通气报告')
  // A window of five seconds, with its middle at 6.00s.
  await page.getByText('波形时间：3.50s ~ 8.50s').waitFor()
  await page.getByRole('row', { name: '振动频率 HZ 14.70 15.00 15.40' }).waitFor()
})

test('a report that can not be had says why, and can be asked for again', async () => {
  // The back end does answer here, but with a refusal, and its own message must reach the user.
  await app.standIn('POST', 'faults', {
    kind: 'answer',
    path: 'breath/record/breath-detail',
    code: 0,
    message: '报告正在生成',
    times: 1,
  })
  const { page } = await app.open(account)
  await openService(page, '呼气测试报告')
  await page.getByText('报告正在生成').waitFor()
  await button(page, '重试').click()
  await page.getByRole('row', { name: 'FEV1/FVC' }).waitFor()
})
