/*
 * Covers the rankings and the home of the matches, as a signed-in user taps through them in a
 * browser. A test arranges a lost request or another person's act through `app` first, then acts
 * on the page and waits for texts the new state brings. Both tests share the one served app, and
 * the second also walks from the matches into the rankings and back.
 */
import { expect, test } from 'vitest'
import { account, button, heading, openService, serveApp } from './harness'

const app = serveApp()

test('a reward is claimed, boards keep their place, and what fails can be loaded again', async () => {
  const { page } = await app.open(account)
  const tab = (name: string) => page.getByRole('tab', { name, exact: true })
  const row = (name: string) => page.getByRole('row').filter({ hasText: name }).filter({ visible: true })
  await openService(page, '排行榜')
  await button(page, '领取奖励').click()
  await page.getByText('领取成功').first().waitFor()
  await page.getByText('我的功力').waitFor()
  await button(page, '领取奖励').waitFor({ state: 'detached' })

  // Arranged before the tab is opened and lost just once: the first load fails, and the retry gets
  // through.
  await app.standIn('POST', 'faults', { kind: 'lost', path: 'game/bird/talenlist', times: 1 })
  await tab('小鸟飞翔').click()
  // A failed load must not claim that the user is unranked. The same text is right only once the
  // list has come, as awaited below.
  await page.getByText('未上榜').waitFor({ state: 'detached' })
  await button(page, '重试').click()
  await row('山间清风').getByText('97米').waitFor()
  await page.getByText('未上榜').waitFor()

  // Somebody flies on while the user looks at another ranking.
  await tab('挑战榜').click()
  await tab('财富王').click()
  await row('听雨').getByText('3050').waitFor()
  // The row goes from 97米 to 420米, which shows that the list is fetched anew on return.
  await app.otherSide('呼吸游戏排行榜', '小鸟飞得更远')
  await tab('小鸟飞翔').click()
  await row('山间清风').getByText('420米').waitFor()
  await tab('挑战榜').click()
  // The inner tab chosen before the detour must still be the selected one.
  expect(await tab('财富王').getAttribute('aria-selected')).toBe('true')
})

test('the home of the matches leads to matches, to the best and to who they are', async () => {
  const { page } = await app.open(account)
  await app.standIn('POST', 'faults', { kind: 'lost', path: 'game/pk/match-list', times: 1 })
  await openService(page, '呼吸赛事')
  await heading(page, '铁肺王').waitFor()
  await button(page, '重试').click()
  await page
    .getByText(/^共\d+人参加$/)
    .nth(1)
    .waitFor()

  await button(page, '查看排行榜').click()
  await page.getByRole('tab', { name: '挑战榜', selected: true }).waitFor()
  await button(page, '听雨').click()
  await heading(page, '个人空间').waitFor()
  // One step back leaves the person's page, the next leaves the ranking.
  await page.goBack()
  await page.goBack()
  await button(page, '参与').first().click()
  await heading(page, '大肺王挑战赛').waitFor()
})
