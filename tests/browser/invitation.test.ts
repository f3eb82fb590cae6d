import { expect, test } from 'vitest'
import { account, openService, serveApp, webPage } from './harness'

const app = serveApp()

test('the invitation copies the referral code and closes itself', async () => {
  const { page, context } = await app.open(account)
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await openService(page, '邀请好友')
  const invitation = await webPage(page, 'iframe[title="邀请好友"]')
  const code = await invitation.locator('strong').innerText()
  await invitation.getByRole('button', { name: '复制推荐码' }).click()
  await page.getByText('已复制').waitFor()
  expect(code).toMatch(/^OM\d+$/)
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(code)
  await invitation.getByRole('button', { name: '完成' }).click()
  await page.locator('iframe[title="邀请好友"]').waitFor({ state: 'detached' })
})
