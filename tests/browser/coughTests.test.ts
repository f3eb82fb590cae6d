import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { account, beginTest, holdAnswer, serveApp } from './harness'
import { quickly } from './quickly'

const app = serveApp()

// The tests count saved reports, so none may be left from the test before.
beforeEach(() => app.standIn('POST', 'reset'))

/** Coughs three times, and answers what is to be done with the result. */
const finish = (page: Page, answer: string) =>
  quickly(page, () => page.getByRole('button', { name: answer }).click())

test('three coughs lead to a report of their own', async () => {
  const { page } = await app.open(account)
  // As fast as in life.
  await beginTest(page, '咳嗽峰流速')
  // Three coughs at natural speed take a while before the button appears, hence the longer limit.
  await page.getByRole('button', { name: '保存' }).click({ timeout: 30_000 })
  const best = page.getByRole('row', { name: '最佳值' })
  await best.waitFor()
  const [{ PkFlo }] = (await app.savedReports()) as [{ PkFlo: number }]
  // The row shows sixty times the saved value without decimals: 7.5 would read 450.
  await best.getByText((PkFlo * 60).toFixed(0)).waitFor()
})

test('a result made without a network outlives the app, and goes up once from two windows', async () => {
  const { page, context } = await app.open(account)
  await quickly(page, () => beginTest(page, '咳嗽峰流速'))
  // With no number of times given, the fault stays until it is deleted below.
  await app.standIn('POST', 'faults', { kind: 'lost', path: 'breath/report' })
  await finish(page, '保存')
  await page.getByText('由于网络问题咳嗽峰流速数据暂时保存到本地').waitFor()
  await app.standIn('DELETE', 'faults')

  await page.reload()
  const other = await context.newPage()
  await other.goto(app.origin())
  // Both windows reach the result before either uploads it, so that each of them offers it.
  for (const window of [page, other]) await window.getByRole('button', { name: '呼吸检测' }).click()
  // The delay keeps the first upload under way while the second window is asked for the same one.
  await app.standIn('POST', 'faults', { kind: 'delay', delay: 1000, path: 'breath/report' })
  for (const window of [page, other]) await window.getByRole('button', { name: '上传数据' }).click()
  for (const window of [page, other]) await window.getByText('上传成功').waitFor()
  const [lost, ...uploaded] = await app.savedReports()
  // The first entry is the attempt that was lost. Exactly one more may follow, with the same
  // content.
  expect(uploaded).toEqual([lost])
})

test('finished coughs are safe while the user is asked about them, and gone when they are repeated', async () => {
  const { page } = await app.open(account)
  await quickly(page, () => beginTest(page, '咳嗽峰流速'))
  await finish(page, '重测')
  // The second set of coughs is finished but not answered when the page reloads. It must be kept,
  // while the first set, given up for it, must not be uploaded too.
  await quickly(page, () => page.getByRole('button', { name: '保存' }).waitFor())
  await page.reload()
  await page.getByRole('button', { name: '呼吸检测' }).click()
  await page.getByRole('button', { name: '上传数据' }).click()
  await page.getByText('上传成功').waitFor()
  expect(await app.savedReports()).toHaveLength(1)
})

test('a result that nobody waits for is saved, but neither opens its report nor holds up the next test', async () => {
  const { page } = await app.open(account)
  await quickly(page, () => beginTest(page, '咳嗽峰流速'))
  const saveIsAnswered = await holdAnswer(page, /breath\/report/)
  await finish(page, '保存')
  await page.getByText('保存中...').waitFor()
  // Leaves while the answer to the save is still held back.
  await page.goBack()
  await page.goBack()
  await page.getByRole('heading', { name: '呼吸检测' }).waitFor()
  await page.getByRole('button', { name: '吸气检测' }).click()
  await page.getByRole('heading', { name: '吸气检测' }).waitFor()
  await saveIsAnswered()
  // A click needs the heading to be uncovered, so a report opened by the late answer would make it
  // fail.
  await page.getByRole('heading', { name: '吸气检测' }).click()
})
