/*
 * Checks that following or blocking a person shows beyond the page where it was done. Two tests
 * start in the feed, open the person's page and come back to the feed beneath; the third stays on
 * the page of fans and followed people and changes tabs. Buttons and articles are looked up next
 * to the person's name, so that other people in the same list don't count.
 */
import { expect, test } from 'vitest'
import { account, button, heading, inFeed, openFromFeed, openService, serveApp } from './harness'

const app = serveApp()

test('an author is followed on the page that an article leads to, and the feed beneath shows it', async () => {
  const { page } = await app.open(account)
  await openFromFeed(page, '缩唇呼吸：三分钟学会')
  await page.getByRole('button', { name: '王建国医生' }).click()
  await heading(page, '个人空间').waitFor()
  await button(page, '关注').click()
  await page.getByText('TA的粉丝1').waitFor()
  await button(page, '已关注').waitFor()
  // The first 返回 leaves the author's page for the article, the second leaves the article for the
  // feed.
  await button(page, '返回').click()
  await button(page, '返回').click()
  await inFeed(page, '缩唇呼吸：三分钟学会').getByRole('button', { name: '已关注' }).waitFor()
})

test('a fan who is followed back is among those whom the user follows', async () => {
  const { page } = await app.open(account)
  await openService(page, '我的粉丝')
  const fans = page.getByRole('tabpanel', { name: '我的粉丝' })
  const fan = fans.getByRole('listitem').filter({ hasText: '桂花树' })
  await fan.getByRole('button', { name: '回关' }).click()
  await fan.getByRole('button', { name: '互相关注' }).waitFor()
  await page.getByRole('tab', { name: '我的关注' }).click()
  const followed = page.getByRole('tabpanel', { name: '我的关注' }).getByRole('listitem')
  // A row's text runs together without a gap, the name 桂花树 and then the label 互相关注. Other rows may
  // stand beside it.
  await expect.poll(() => followed.allTextContents()).toEqual(expect.arrayContaining(['桂花树互相关注']))
})

test('who is blocked keeps their page, but leaves the feed beneath it', async () => {
  const { page } = await app.open(account)
  await openService(page, '社区')
  const items = page.getByRole('article').filter({ hasText: '桂花树' })
  await items.first().getByRole('button', { name: '桂花树' }).click()
  await heading(page, '个人空间').waitFor()
  await button(page, '妈妈的哮喘日记满三十天了').waitFor()
  await button(page, '拉黑').click()
  await page.getByRole('dialog', { name: '确定要拉黑此人吗?' }).waitFor()
  await button(page, '确定').click()
  await page.getByText('成功', { exact: true }).waitFor()
  await button(page, '妈妈的哮喘日记满三十天了').waitFor()
  await button(page, '返回').click()
  await heading(page, '社区').waitFor()
  // count() doesn't wait, and a feed that is still loading would also give 0, so an article has to
  // be there first.
  await page.getByRole('article').first().waitFor()
  expect(await items.count()).toBe(0)
})
