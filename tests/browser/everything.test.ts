import { expect, test } from 'vitest'
import { account, button, serveApp } from './harness'
import { findOnEveryPhone } from './look'
import { follow, inThreeWindows, places } from './walk'

const app = serveApp()

test.each<[keyof typeof places, string[]]>([
  ['全部服务', []],
  ['我的', ['软件更新已是最新版 only says "已是最新版"']],
  ['消息', []],
])(
  'all that "%s" leads to opens, and the back key leads back',
  async (place, notices) => {
    const faults = await inThreeWindows(async (share) => {
      const { page } = await app.open(account)
      return follow(page, share(await places[place](page)), await findOnEveryPhone(page))
    })
    expect(faults).toEqual(notices)
  },
  180_000,
)

test('all that the home page shows can be read on every phone', async () => {
  const { page } = await app.open(account)
  const look = await findOnEveryPhone(page)
  for (const [tab, loaded] of [
    ['首页', '康复处方'],
    ['历史', '累计天数'],
    ['报告', '所有指标'],
    ['我的', '退出登录'],
  ] as const) {
    await button(page, tab).click()
    await page.getByText(loaded).first().waitFor()
    expect(await look()).toEqual([])
  }
})
