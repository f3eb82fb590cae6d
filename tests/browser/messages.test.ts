import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { account, button, heading, openService, returnToApp, serveApp } from './harness'

const app = serveApp()

beforeEach(async () => {
  await app.standIn('POST', 'reset')
  await app.standIn('PUT', 'room/alone', { actAlone: false })
})

test('a message that arrives is counted on the bell, opened, read and deleted', async () => {
  const { page } = await app.open(account)
  const bell = page.getByRole('button', { name: /^消息 \d+$/ })
  const waiting = Number(await bell.textContent())
  await app.otherSide('雾化面罩', '发货')
  await returnToApp(page)
  await button(page, `消息 ${waiting + 1}`).click()
  await page.getByRole('button', { name: '商品消息' }).click()
  const messages = page.getByRole('listitem').filter({ hasText: '订单已发货' })
  const message = messages.first()
  await message.getByRole('button', { name: '未读' }).click()
  await heading(page, '订单').waitFor()
  await button(page, '返回').click()
  await message.getByRole('button', { name: '已读' }).waitFor()

  const count = await messages.count()
  // The focus uncovers it, as a swipe does.
  await message.getByRole('button', { name: '删除' }).focus()
  await message.getByRole('button', { name: '删除' }).click()
  await page.getByRole('dialog', { name: '确定删除' }).getByRole('button', { name: '确定' }).click()
  await expect.poll(() => messages.count()).toBe(count - 1)
  await button(page, '返回').click()
  await button(page, '返回').click()
  await button(page, `消息 ${waiting}`).waitFor()
})

async function publish(page: Page, title: string) {
  await openService(page, '发文章')
  await page.getByPlaceholder('标题').fill(title)
  await button(page, '存草稿').click()
  await button(page, '发布').first().click()
  await page.getByText('内容已经提交审核').first().waitFor()
  await app.otherSide(title, '通过')
}

test('a like shows in its counter until it is looked at', async () => {
  const { page } = await app.open(account)
  await publish(page, '第一周')
  await app.otherSide('第一周', '点赞')
  await page.goBack()
  await page.goBack()
  await button(page, '我的').click()
  await page.getByRole('button', { name: '消息中心' }).click()
  await button(page, '1 赞').click()
  await page.getByRole('listitem').filter({ hasText: '第一周' }).waitFor()
  await button(page, '返回').click()
  await button(page, '赞').waitFor()
})
