import { expect, test } from 'vitest'
import { account, serveApp } from './harness'
import { follow, places } from './walk'

const app = serveApp()

test.each<[keyof typeof places, string[]]>([
  ['全部服务', []],
  ['我的', ['软件更新已是最新版 only says "已是最新版"']],
  ['消息', []],
])(
  'all that "%s" leads to opens, and the back key leads back',
  async (place, notices) => {
    const { page } = await app.open(account)
    expect(await follow(page, await places[place](page))).toEqual(notices)
  },
  180_000,
)
