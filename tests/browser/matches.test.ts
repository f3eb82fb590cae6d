import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { account, button, comesToRest, heading, openService, serveApp } from './harness'
import { quickly } from './quickly'

const app = serveApp()

beforeEach(async () => {
  await app.standIn('POST', 'reset')
  await app.standIn('PUT', 'room/alone', { actAlone: false })
})

const matches = (page: Page) => page.getByRole('listitem').filter({ has: page.getByRole('heading') })

/** From a page that the back end's page of all services has opened. */
async function toHome(page: Page) {
  await page.goBack()
  await page.goBack()
}

async function inhaleAndExhale(page: Page) {
  await page.getByRole('button', { name: '吸气检测' }).click()
  await page.getByRole('button', { name: 'WC01230001' }).click()
  const result = page.getByRole('dialog', { name: '操作提示' })
  await result.getByRole('button', { name: '呼气测试' }).click()
  await heading(page, '呼气检测').waitFor()
  await result.getByRole('button', { name: '保存' }).click()
}

test('a match is begun, joined, tested for and won, and tells its result once', async () => {
  const { page } = await app.open(account)
  await openService(page, '呼吸大比拼')
  await button(page, '发起赛事').click()
  await button(page, '增加').click()
  await button(page, '发起赛事').click()
  await page.getByText('赛事发起成功').waitFor()

  const own = matches(page).filter({ hasText: '晨跑的松鼠' })
  await own.getByText('参与人数：1/6').waitFor()
  for (const act of ['加入', '加入', '加入', '检测']) await app.otherSide('大肺王挑战赛', act)
  await own.getByRole('button', { name: '去参加' }).click()
  await page.getByText('参与人数4/6').waitFor()
  await button(page, '进行呼吸测试').click()
  await quickly(page, () => inhaleAndExhale(page))
  const place = page.getByRole('row', { name: '晨跑的松鼠' })
  await place.getByText(/^\d{4}$/).waitFor()

  await app.otherSide('大肺王挑战赛', '结束')
  await page.goBack()
  await own.waitFor({ state: 'detached' })
  await toHome(page)
  await openService(page, '我的赛事')
  const ended = button(page, '大肺王挑战赛').first()
  await ended.click()
  const result = page.getByRole('dialog')
  await result.getByText('恭喜您上榜啦！').waitFor()
  const reward = Number.parseInt((await result.getByText('呼吸豆已到账').textContent())!, 10)
  await button(page, '知道了').click()
  await place.getByText(String(reward), { exact: true }).waitFor()

  await page.goBack()
  await ended.click()
  await place.waitFor()
  await comesToRest(page)
  expect(await result.count()).toBe(0)

  await page.goBack()
  await toHome(page)
  await openService(page, '发起赛事')
  // The stake was 20, and whoever begins a match gets 10 beside the reward.
  await page.getByText(String(1500 - 20 + reward + 10), { exact: true }).waitFor()
})

test('a full match stays closed, and one whose answer was lost has to be looked for', async () => {
  const { page } = await app.open(account)
  await openService(page, '呼吸大比拼')
  await matches(page).filter({ hasText: '6/6' }).getByRole('button').click()
  await page.getByText('此活动已满').waitFor()
  await button(page, '确定').click()

  await button(page, '发起赛事').click()
  await button(page, '增加').waitFor()
  await app.standIn('POST', 'faults', { kind: 'lost', path: 'game/pk/save', times: 1 })
  const loadedAnew = page.waitForResponse((response) => response.url().includes('game/pk/index'))
  await button(page, '发起赛事').click()
  await page.getByText('请求可能已提交，请先查看').waitFor()
  await loadedAnew
})

test('where there are no kinds of matches the user has none', async () => {
  const { page } = await app.open(account)
  await app.standIn('POST', 'faults', { kind: 'answer', path: 'game/pk/type', code: 1, data: [], times: 1 })
  await openService(page, '我的赛事')
  await page.getByText('暂无数据').waitFor()
})
