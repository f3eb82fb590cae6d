import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, inFeed, serveApp } from './harness'

const app = serveApp()

/** Whether it looks different while a finger rests on it, which then slides away. */
async function answers(control: Locator) {
  const page = control.page()
  // In the corner, where nothing else of a card is.
  await control.hover({ position: { x: 8, y: 8 } })
  const before = await control.screenshot()
  await page.mouse.down()
  const pressed = await control.screenshot()
  await page.mouse.move(0, 0)
  await page.mouse.up()
  expect(before.equals(await control.screenshot())).toBe(true)
  return !before.equals(pressed)
}

test('whatever is tapped shows that the finger has hit it, unless it does nothing', async () => {
  const { page } = await app.open(account)
  await page.emulateMedia({ reducedMotion: 'reduce' })
  const tile = await answers(button(page, '呼吸检测'))
  await button(page, '我的').click()
  const row = await answers(button(page, '找医生'))
  await button(page, '首页').click()

  await button(page, '全部服务').click()
  const follow = (link: string) =>
    page.frameLocator('iframe').getByText(link, { exact: true }).dispatchEvent('click')
  await follow('社区')
  const tab = await answers(page.getByRole('tab', { name: '关注' }))
  const title = '缩唇呼吸：三分钟学会'
  const card = await answers(inFeed(page, title).getByRole('button', { name: title, exact: true }))
  await page.goBack()

  await follow('部落发动态')
  const choice = await answers(page.getByText('公开到社区'))
  await page.goBack()

  await follow('我的赛事')
  const endOfList = await answers(button(page, '没有更多数据了'))
  expect({ tile, row, tab, card, choice, endOfList }).toEqual({
    tile: true,
    row: true,
    tab: true,
    card: true,
    choice: true,
    endOfList: false,
  })
})
