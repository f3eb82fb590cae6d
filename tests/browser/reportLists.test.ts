/*
 * Walks from the history and the chat into the lists of reports, and from there to single reports
 * and assessments. `openReports` takes the way through the history, `cards` finds the reports of
 * whichever list is shown, and `assessment` looks inside the embedded page. Some tests also check
 * what the user sees while requests fail or the network is away.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, openService, serveApp } from './harness'

const app = serveApp()

const cards = (page: Page) => page.getByRole('button', { name: '所有指标' })
/**
 * Elements of the embedded page are not found through `page` itself, only through this frame.
 */
const assessment = (page: Page) => page.frameLocator('iframe[title="岚拓肺功能评估报告"]')

/** Opens one of the two lists of the first person. */
async function openReports(page: Page, name: '测试报告' | '训练报告') {
  await openService(page, '历史记录')
  await page.getByRole('button', { name }).first().click()
}

test('a day with many trainings shows the first ones and leads to all of them', async () => {
  const { page } = await app.open(account)
  await openReports(page, '训练报告')
  await page.getByRole('tab', { name: '呼气' }).click()
  const trainings = page.getByRole('tabpanel', { name: '呼气' })
  // Found by its text for six reports, not by its place, since it is not loaded at first.
  const day = trainings.getByRole('listitem').filter({ hasText: '共6份报告' })
  // The list goes on by itself until that day comes.
  await expect
    .poll(async () => {
      // Each round of the poll scrolls to the entry that is last by then, which makes the list
      // load more until the day is there.
      await trainings.getByRole('listitem').last().scrollIntoViewIfNeeded()
      return day.count()
    })
    .toBe(1)
  // Five of the day's six trainings are shown here; the page behind the button below has all six.
  await expect.poll(() => day.getByRole('button', { name: '最大呼气压' }).count()).toBe(5)

  await day.getByRole('button', { name: '查看更多报告' }).click()
  await heading(page, '林晓峰:呼气训练报告').waitFor()
  await expect.poll(() => cards(page).count()).toBe(6)
  await cards(page).last().click()
  await heading(page, '呼气训练报告').waitFor()
})

test('a therapy opens from its list; a message about its day shows only that one', async () => {
  const { page } = await app.open(account)
  await openService(page, '呼吸数据')
  await button(page, '廓清报告').click()
  await heading(page, '林晓峰:振动正压通气报告').waitFor()
  const days = page.getByRole('heading', { level: 2 })
  // The heading starts with the date, so its first ten characters are kept. The second day is
  // taken because an unfiltered list would begin with another one.
  const date = (await days.nth(1).textContent())!.slice(0, 'yyyy-MM-dd'.length)
  await cards(page).first().click()
  await page.getByRole('row', { name: '振动频率' }).waitFor()

  const [asked] = await app.standIn<{ data: { jzrid: number } }[]>(
    'GET',
    'requests?path=breath/newreportlist',
  )
  // The name differs from the person's on purpose: the heading awaited below must follow the id.
  const message = { type: 115, date, jzrInfo: { id: asked!.data.jzrid, name: '张三' } }
  await page.goto(`${app.origin()}/?extmsg=${encodeURIComponent(JSON.stringify(message))}`)
  await heading(page, '林晓峰:振动正压通气报告').waitFor()
  await cards(page).first().waitFor()
  // Exactly one day may be left, and it has to be the one from the message.
  await expect.poll(() => days.allTextContents()).toEqual([expect.stringContaining(date)])
  await button(page, '日历').click()
  await button(page, '使用人 林晓峰').waitFor()
})

test('without a network a list says so, and is asked for again', async () => {
  await app.standIn('POST', 'faults', { kind: 'lost', path: 'breath/newreportlist', times: 1 })
  const { page } = await app.open(account)
  await openReports(page, '测试报告')
  await page.getByText('网络故障').waitFor()
  // Checked once the network message is there: a failed request must not pass for an empty list.
  expect(await page.getByText('您暂时还没有测试报告哦').count()).toBe(0)
  await button(page, '重试').click()
  await cards(page).first().waitFor()
})

test('the assessment of a test leads to a new one, and waits for the network', async () => {
  const { page, context } = await app.open(account)
  await openReports(page, '测试报告')
  await cards(page).first().click()
  // A click by its place would miss the button while the page slides in.
  await assessment(page).getByRole('button', { name: '重新测试' }).dispatchEvent('click')
  await heading(page, '呼吸检测').waitFor()
  await button(page, '返回').click()

  await context.setOffline(true)
  // Looked for outside the frame, so it is the app that says this in place of the assessment.
  await page.getByText('oh~ 这个页面找不到了').waitFor()
  await context.setOffline(false)
  // Nothing is tapped to load again: the assessment has to come back by itself once the network
  // does.
  await assessment(page).getByRole('button', { name: '关闭报告' }).click()
  await heading(page, '林晓峰:肺功能报告').waitFor()
})

test('a test is chosen for an adviser, who gets it in the chat', async () => {
  const { page } = await app.open(account)
  await openService(page, '健康指导')
  await button(page, '更多').click()
  await button(page, '肺功能报告').click()
  await page.getByRole('button', { name: '测试报告' }).first().click()
  await cards(page).first().click()
  await button(page, '选择').click()
  // The same name stood in the chat's menu; within the list of messages it can only be the report
  // that was sent.
  const sent = page.getByRole('list', { name: '消息' }).getByRole('button', { name: '肺功能报告' })
  await sent.click()
  await assessment(page).getByRole('button', { name: '重新测试' }).waitFor()
})
