/*
 * Follows the number of comments from an article back to the feed beneath it, while an answer and
 * two comments are written and one of them is deleted. The locators are looked up anew at each
 * use, so they also see the entries added meanwhile.
 */
import { expect, test } from 'vitest'
import { account, button, inFeed, openFromFeed, serveApp } from './harness'

const app = serveApp()

test('a comment, an answer and a comment taken back show in the count of the list beneath', async () => {
  const { page } = await app.open(account)
  await openFromFeed(page, '跟我做一套呼吸操')
  const said = (text: string) => page.getByRole('listitem').filter({ hasText: text })
  const field = page.getByPlaceholder('说点好听的')
  await page.getByText('4条评论').waitFor()

  await said('请问每次练多久比较合适？').getByRole('button', { name: '回复', exact: true }).click()
  // The keyboard types into whatever has the focus, so the field must have it first.
  await expect.poll(() => field.evaluate((element) => element === document.activeElement)).toBe(true)
  await page.keyboard.type('每天两次')
  await page.keyboard.press('Enter')
  await said('回复 老周：每天两次').getByText('我', { exact: true }).waitFor()

  for (const text of ['我也开始练了', '写错了']) {
    await field.fill(text)
    await button(page, '发送').click()
    await said(text).waitFor()
  }
  // Two new comments raise 4 to 6; the answer isn't counted here.
  await page.getByText('6条评论').waitFor()
  await said('写错了').getByRole('button', { name: '删除' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '删除' }).click()
  await said('写错了').waitFor({ state: 'detached' })

  await page.goBack()
  await inFeed(page, '跟我做一套呼吸操').getByRole('button', { name: '评论6', exact: true }).waitFor()
})
