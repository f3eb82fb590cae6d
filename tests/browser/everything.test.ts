import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, serveApp } from './harness'
import { startWalk } from './walk'

const app = serveApp()

/** Taps one after the other, and tells what is wrong behind which. */
async function follow(page: Page, ways: Locator, tap: (way: Locator) => Promise<unknown>) {
  await ways.first().waitFor()
  const visit = await startWalk(page)
  const names = await ways.evaluateAll((all) => all.map((way) => way.ariaLabel ?? way.textContent ?? ''))
  const faults: string[] = []
  for (const [at, name] of names.entries()) {
    const stop = await visit(name, () => tap(ways.nth(at)))
    faults.push(...stop.faults.map((fault) => `${name} ${fault}`))
  }
  return faults
}

test('each service opens, and the back key leads back', async () => {
  const { page } = await app.open(account)
  await button(page, '全部服务').click()
  const links = page.frameLocator('iframe[title="全部服务"]').locator('nav button')
  expect(await follow(page, links, (link) => link.dispatchEvent('click'))).toEqual([])
}, 180_000)

test('each row of the user’s own tab opens, and the back key leads back', async () => {
  const { page } = await app.open(account)
  await button(page, '我的').click()
  const rows = page.getByRole('region', { name: '我的' }).getByRole('button')
  expect(await follow(page, rows, (row) => row.click())).toEqual([
    '软件更新已是最新版 only says "已是最新版"',
  ])
}, 120_000)
