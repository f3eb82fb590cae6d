import type { Page } from 'playwright-core'
import { beforeEach, test } from 'vitest'
import { account, button, heading, openService, serveApp } from './harness'

const app = serveApp()

beforeEach(async () => {
  await app.standIn('POST', 'reset')
  await app.standIn('PUT', 'room/alone', { actAlone: false })
})

const card = (page: Page, tab: string, title: string) =>
  page.getByRole('tabpanel', { name: tab }).getByRole('listitem').filter({ hasText: title })

/** Begins an article, which leads to the drafts. */
async function keepDraft(page: Page, title: string) {
  await openService(page, '发文章')
  await page.getByPlaceholder('标题').fill(title)
  await button(page, '存草稿').click()
  // The card shows that the draft was stored, so callers may leave the tab at once.
  await card(page, '草稿箱', title).waitFor()
}

test('a draft is published, reviewed and liked, and the user is told by whom', async () => {
  const { page } = await app.open(account)
  await keepDraft(page, '第一周')
  await button(page, '发布').first().click()
  const published = card(page, '我发布的', '第一周')
  await published.getByText('内容已经提交审核').waitFor()
  await page.goBack()
  await app.otherSide('文章 第一周', '通过')
  await app.otherSide('文章 第一周', '点赞')
  // Sends the event straight to the element, without Playwright's checks that it's visible and
  // uncovered.
  await page.frameLocator('iframe').getByText('收到的赞').dispatchEvent('click')
  await page.getByRole('listitem').filter({ hasText: '第一周' }).getByText('赞了你的内容').waitFor()
})

test('an own article is deleted from its page, and has gone from the list beneath', async () => {
  const { page } = await app.open(account)
  await keepDraft(page, '第二周')
  await page.getByRole('tab', { name: '我发布的' }).click()
  // Aims 8 pixels in from the corner instead of at the centre, Playwright's default.
  await button(page, '我的训练小结').click({ position: { x: 8, y: 8 } })
  await page.getByRole('banner').getByRole('button', { name: '更多' }).click()
  await button(page, '删除').click()
  await button(page, '确定').click()
  await heading(page, '内容管理').waitFor()
  await page.getByText('暂无数据').waitFor()
})

test('a favourite is taken out and put back', async () => {
  const { page } = await app.open(account)
  await openService(page, '视频')
  await button(page, '收藏').click()
  await page.getByText('收藏成功').waitFor()
  await page.goBack()
  await page.goBack()
  // The draft itself doesn't matter here; writing it is the way to the page with the favourites.
  await keepDraft(page, '第三周')
  await page.getByRole('tab', { name: '我的收藏' }).click()
  const kept = card(page, '我的收藏', '跟我做一套呼吸操').getByRole('button', { name: '收藏' })
  // The card stays after the favourite is taken out, so the same button can put it back.
  await kept.click()
  await page.getByText('收藏已取消').waitFor()
  await kept.click()
  await page.getByText('已收藏').waitFor()
})
