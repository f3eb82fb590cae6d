/*
 * Works through what a doctor prescribed: a training on the trainer, tasks that are just
 * confirmed, and a Borg rating. The first two tests start with openPrescription, and done finds
 * the tick on a task's card. What the app sent is read back from the request log, since the page
 * doesn't show those fields. The last test plants its own prescription and a fault instead.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, openService, serveApp, webPage } from './harness'
import { quickly } from './quickly'

const app = serveApp()

/** Opens what the doctor wants done today. */
async function openPrescription(): Promise<Page> {
  // Tasks that an earlier test completed would otherwise be ticked already.
  await app.standIn('POST', 'reset')
  const { page } = await app.open(account)
  await button(page, '使用人 林晓峰').click()
  await page.getByText('陈玉兰').click()
  // The prescription belongs to the person chosen, so the change has to be visible before it's
  // opened.
  await button(page, '使用人 陈玉兰').waitFor()
  await button(page, '康复处方').click()
  await heading(page, '本周已运动').waitFor()
  return page
}

const done = (page: Page, task: string) =>
  page.getByRole('article').filter({ hasText: task }).getByRole('img', { name: '已完成' })

test('a prescribed training is done on the trainer, rated, and then stands among what is done', async () => {
  const page = await openPrescription()
  await button(page, '去完成 吸气训练').click()
  await quickly(page, async () => {
    await page.getByRole('button', { name: 'RC01230008' }).click()
    await heading(page, '设备绑定').waitFor({ state: 'detached' })
    // The first press led to binding the device; this one begins the training.
    await button(page, '去完成 吸气训练').click()
    await page.getByRole('radio', { name: '温和' }).check()
  })
  await button(page, '提交').click()
  await button(page, '无以上情况').click()
  await heading(page, '本次Borg评分').waitFor()
  await page.goBack()
  await done(page, '吸气训练').waitFor()

  const [training] = await app.savedReports()
  expect(training).toMatchObject({ train_model: 3, difficultyLevel: 2, source: 9 })
  const rated = await app.standIn<{ data: object }[]>('GET', 'requests?path=partner/prescribe/add')
  // toMatchObject also compares the length of an array, so this proves that a single rating was
  // sent. Fields not named here are free.
  expect(rated.map(({ data }) => data)).toMatchObject([{ borg: 4, times: 6 }])
})

test('a task done without a network is uploaded before the next one', async () => {
  const page = await openPrescription()
  await app.standIn('POST', 'faults', { kind: 'lost', path: 'partner/prescribe/addplanexecutiondata' })
  await button(page, '去完成 缩唇呼吸').click()
  await page.getByRole('dialog', { name: '今日是否已完成缩唇呼吸' }).getByText('确定').click()
  await page.getByText('由于网络问题训练数据暂时保存到本地').waitFor()
  await button(page, '好的').click()
  await app.standIn('DELETE', 'faults')

  await button(page, '去完成 上肢力量训练').click()
  // The press on the next task brought up the upload instead, so that task has to be pressed again
  // afterwards.
  await button(page, '上传数据').click()
  await done(page, '缩唇呼吸').waitFor()
  await button(page, '去完成 上肢力量训练').click()
  await page.getByRole('dialog', { name: '今日是否已完成上肢力量训练' }).getByText('确定').click()
  await done(page, '上肢力量训练').waitFor()
  const [lost, ...uploaded] = await app.standIn<{ data: object }[]>(
    'GET',
    'requests?path=partner/prescribe/add',
  )
  // The log also lists the lost request. It holds three entries: the lost one, its repetition with
  // the same data, and the second task with times 1.
  expect(uploaded.map(({ data }) => data)).toMatchObject([lost!.data, { times: 1 }])
})

test('a rating holds the patient until it is given, but not where it can’t be loaded', async () => {
  await app.standIn('POST', 'reset')
  const { page } = await app.open(account)
  const unrated = { title: '呼吸肌训练', borg: { id: 5 } }
  await app.standIn('POST', 'faults', { kind: 'answer', path: 'partner/r4pulm/p', code: 1, data: unrated })
  // Fails once, so the first visit shows 加载失败 and the next one gets the form.
  await app.standIn('POST', 'faults', { kind: 'status', path: 'partner/r4pulm/borg', times: 1 })
  await openService(page, '康复管理')
  await page.getByText('加载失败').waitFor()
  await page.goBack()
  await heading(page, 'Borg评分').waitFor({ state: 'detached' })

  await button(page, '去训练').click()
  const answer = (await webPage(page, 'iframe[title="Borg评分"]')).getByText('2 轻微')
  await answer.waitFor()
  // The same step back that was free after the failure is now answered with a reminder, because
  // the form is there to be filled in.
  await page.goBack()
  await page.getByText('请完成Borg评分表').waitFor()
  // Otherwise the back end would go on answering that a rating is due, even after it's given.
  await app.standIn('DELETE', 'faults')
  await answer.click()
  await page.getByText('慢阻肺呼吸肌康复训练').waitFor()
})
