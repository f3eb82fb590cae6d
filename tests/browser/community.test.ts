/*
 * Walks through the community from the user's side: following an author and undoing it, then
 * reading topics and choosing one for an article. Both tests check that a choice made in one place
 * is seen in another.
 */
import { test } from 'vitest'
import { account, button, heading, openService, serveApp } from './harness'

const app = serveApp()

test('whoever is followed in the community is found again among the people followed', async () => {
  const { page } = await app.open(account)
  await openService(page, '社区')
  // Skips the panels that are inert. As it is looked up at each use, it follows the change of
  // tabs, and so does the item within it.
  const shown = page.locator('[role=tabpanel]:not([inert])')
  const item = shown.getByRole('article').filter({ hasText: '妈妈的哮喘日记满三十天了' })
  await item.getByRole('button', { name: '关注', exact: true }).click()
  await item.getByRole('button', { name: '已关注' }).waitFor()

  await page.getByRole('tab', { name: '关注' }).click()
  await shown.getByRole('button', { name: '桂花树', exact: true }).first().waitFor()
  // Unfollowing under this tab must remove the article here and also reset its button under the
  // other tab.
  await item.getByRole('button', { name: '已关注' }).click()
  await item.waitFor({ state: 'detached' })
  await page.getByRole('tab', { name: '精选' }).click()
  await item.getByRole('button', { name: '关注', exact: true }).waitFor()
})

test('a topic is read, and chosen for an article', async () => {
  const { page } = await app.open(account)
  const chosen = (topic: string) =>
    page.getByRole('button', { name: '不参与话题' }).filter({ hasText: topic })
  await openService(page, '社区')
  await button(page, '花粉季怎么过').first().click()
  await page.getByRole('tab', { name: '最新' }).click()
  await heading(page, '花粉季出门三件套').waitFor()
  await button(page, '参与话题').click()
  await button(page, '发文章').click()
  await chosen('花粉季怎么过').waitFor()
  await page.goBack()
  // The choice is still open.
  await button(page, '取消').click()
  await page.goBack()
  await page.goBack()

  // The event goes straight to the element in the frame, without Playwright's checks that it is
  // visible and can be hit.
  await page.frameLocator('iframe').getByText('发文章', { exact: true }).dispatchEvent('click')
  await page.getByText('选择要参与的话题').click()
  await page
    .getByRole('listitem')
    .filter({ hasText: '戒烟日记' })
    .getByRole('button', { name: '详情' })
    .click()
  // Choosing from the topic's own page must lead back to the article with that topic filled in.
  await button(page, '参与话题').click()
  await heading(page, '发文章').waitFor()
  await chosen('戒烟日记').waitFor()
})
