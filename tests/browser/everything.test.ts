import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, serveApp } from './harness'
import { follow } from './walk'

const app = serveApp()

/** All of these, by their names. */
async function waysFrom(buttons: Locator, tap: (button: Locator) => Promise<unknown>) {
  await buttons.first().waitFor()
  const names = await buttons.evaluateAll((all) => all.map((one) => one.ariaLabel ?? one.textContent))
  return Object.fromEntries(names.map((name, at) => [name, () => tap(buttons.nth(at))]))
}

test('each service opens, and the back key leads back', async () => {
  const { page } = await app.open(account)
  await button(page, '全部服务').click()
  const links = page.frameLocator('iframe[title="全部服务"]').locator('nav button')
  expect(await follow(page, await waysFrom(links, (link) => link.dispatchEvent('click')))).toEqual([])
}, 180_000)

test('each row of the user’s own tab opens, and the back key leads back', async () => {
  const { page } = await app.open(account)
  await button(page, '我的').click()
  const rows = page.getByRole('region', { name: '我的' }).getByRole('button')
  const faults = await follow(page, await waysFrom(rows, (row) => row.click()))
  expect(faults).toEqual(['软件更新已是最新版 only says "已是最新版"'])
}, 120_000)

test('each counter and each kind of messages opens, and the back key leads back', async () => {
  const { page } = await app.open(account)
  await page.getByRole('button', { name: '消息' }).click()
  const rows = page.getByRole('listitem').getByRole('button')
  expect(await follow(page, await waysFrom(rows, (row) => row.click()))).toEqual([])
})
