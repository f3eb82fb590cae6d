/*
 * Checks that what somebody writes outlives a lost login, a reload and a stay among the drafts,
 * and reaches the back end whole. The tests fill in a form opened by `openService`, interrupt it,
 * and go on in the same fields; a locator finds its element afresh at each use, so it serves for a
 * form opened later too.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, logInAgain, openService, serveApp } from './harness'

const app = serveApp()

async function addPictures(page: Page, ...files: string[]) {
  // The wait has to begin before the click, or the chooser could open unnoticed.
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '上传图片' }).click(),
  ])
  await chooser.setFiles(files)
}

test('who has to log in again before an article is saved finds it as it was', async () => {
  const { page } = await app.open(account)
  await openService(page, '发文章')
  const text = page.getByRole('textbox', { name: '请输入内容' })
  await text.fill('第一个星期最难熬。\n现在爬到五楼也不用停下来喘气了。')
  // `times: 1` refuses just the first save; the second press of 存草稿 goes through with nothing
  // typed again.
  await app.standIn('POST', 'faults', { kind: 'answer', path: 'social/content/save', code: 401, times: 1 })
  await button(page, '存草稿').click()

  await logInAgain(page)
  await heading(page, '发文章').waitFor()
  expect(await text.inputValue()).toContain('现在爬到五楼')
  await button(page, '存草稿').click()
  await heading(page, '内容管理').waitFor()
})

test('what somebody was writing when the phone closed the app goes on, for whom it was meant', async () => {
  const { page } = await app.open(account)
  await openService(page, '部落发动态')
  const text = page.getByRole('textbox', { name: '请输入内容' })
  const isPublic = page.getByRole('checkbox', { name: '公开到社区' })
  await text.fill('第一个星期最难熬。')
  await isPublic.click()
  await page.reload()
  await openService(page, '部落发动态')
  await button(page, '继续编辑').click()
  expect(await text.inputValue()).toBe('第一个星期最难熬。')
  // Unticked by the click before the reload: a blank form would show it ticked.
  expect(await isPublic.isChecked()).toBe(false)

  await page.goBack()
  await button(page, '确定').click()
  await page.goBack()
  await openService(page, '部落发动态')
  // `count` doesn't wait. Without the field in sight first, zero could just mean that nothing has
  // come yet.
  await text.waitFor()
  expect(await page.getByRole('dialog').count()).toBe(0)
})

test('an article for a topic is kept as a draft, goes on with another picture, and is published and liked', async () => {
  const { page } = await app.open(account)
  await openService(page, '发文章')
  const title = page.getByRole('textbox', { name: '请输入标题' })
  await title.fill('戒烟第三十天')
  await page
    .getByRole('textbox', { name: '请输入内容' })
    .fill('第一个星期最难熬。\n现在爬到五楼也不用停下来喘气了。')
  await addPictures(page, 'public/icons/icon-192.png')
  await button(page, '选择要参与的话题').click()
  await page.getByText('戒烟日记').click()
  // `exact`, as the chosen topic has 戒烟 in its name too.
  await page.getByRole('button', { name: '戒烟', exact: true }).click()
  await button(page, '存草稿').click()

  await heading(page, '内容管理').waitFor()
  await button(page, '编辑').first().click()
  await button(page, '不参与话题戒烟日记').waitFor()
  expect(await title.inputValue()).toBe('戒烟第三十天')
  await addPictures(page, 'public/icons/icon-512.png')
  await page.goBack()
  await button(page, '取消').click()
  await button(page, '发布').click()
  await page.getByText('内容已经提交审核').waitFor()
  const [sent] = await app.standIn<{ data: object }[]>('GET', 'requests?path=social/content/contentupdate')
  // Two paths, one from the draft and one added after it. Types count as well: `topic_id` is a
  // number, `catid` and `state` are strings.
  expect(sent!.data).toMatchObject({
    img: expect.stringMatching(/^images\/upload\/\d+\.png,images\/upload\/\d+\.png$/),
    topic_id: 4,
    catid: '7',
    state: '6',
  })

  await app.otherSide('戒烟第三十天', '通过')
  await app.otherSide('戒烟第三十天', '点赞')
  await page.goBack()
  await page.goBack()
  await page.goBack()
  await openService(page, '收到的赞')
  await page.getByText('戒烟第三十天').waitFor()
})
