import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { account, button, heading, serveApp } from './harness'
import { isAcross, letScreenTurn, pressBackAcross } from './landscape'
import { quickly } from './quickly'

const app = serveApp()

beforeEach(() => app.standIn('POST', 'reset'))

async function chooseTraining() {
  const { page } = await app.open(account)
  await page.goto(`${app.origin()}/?extmsg=${JSON.stringify({ type: 104 })}`)
  await letScreenTurn(page)
  return page
}

/** From the choice of a training to the first breath: the risks of both pages are agreed to, and the guide is read. */
async function play(page: Page) {
  await button(page, '小鸟飞翔').click()
  await button(page, '我已知晓并同意').click()
  await button(page, '呼气训练').click()
  await button(page, '手动').click()
  await button(page, '开始').click()
  await page.getByRole('button', { name: 'WC01230001' }).click()
  await page.getByText('第1/6回').waitFor()
  await button(page, '我已知晓并同意').click()
  const guide = page.getByRole('dialog', { name: '如何进行呼气训练?' })
  await guide.getByRole('button', { name: '关闭' }).click()
  expect(await isAcross(page)).toBe(true)
}

test('six breaths carry the bird to a record, which the ranking has too', async () => {
  const page = await chooseTraining()
  await quickly(page, () => play(page))
  const run = page.getByText(/^本次里程:\d+米$/)
  await quickly(page, () => run.waitFor())
  await page.getByText('新纪录!!!').waitFor()
  const metres = Number((await run.textContent())!.match(/\d+/)![0])
  expect(metres).toBeGreaterThan(100)
  await button(page, '排行榜').click()
  const ranking = page.getByRole('dialog', { name: '今日排行榜' })
  await ranking.getByRole('row').last().getByText(`${metres}米`).waitFor()
  await ranking.getByRole('button', { name: '关闭' }).click()
  await button(page, '再来一次').click()
  await page.getByText('+5呼吸豆').waitFor()
  await heading(page, '呼吸训练').waitFor()
})

test('whoever leaves after two breaths has trained them', async () => {
  const page = await chooseTraining()
  await play(page)
  // As fast as in life.
  await page.getByText('第2/6回').waitFor()
  await pressBackAcross(page)
  await page.getByRole('dialog', { name: '提示' }).getByText('确定').click()
  await page.getByText('第2/6回').waitFor({ state: 'detached' })
  expect(await app.savedReports()).toMatchObject([
    { source: 5, train_model: 4, train_type: 2, target_load: 6, breathe_count: 2 },
  ])
})
