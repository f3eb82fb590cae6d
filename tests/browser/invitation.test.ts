import { expect, test } from 'vitest'
import { account, button, openService, serveApp, webPage } from './harness'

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

test('the code of the official account is handed to the share sheet once it has come', async () => {
  const { page, context } = await app.open(account)
  await context.route('**/official-account.png', (route) => route.abort(), { times: 1 })
  await page.evaluate(() => {
    navigator.canShare = () => true
    navigator.share = async ({ files }: ShareData) => {
      document.title = files!.map(({ type }) => type).join()
    }
  })
  await button(page, '我的').click()
  await button(page, '关注公众号').click()
  const share = button(page, '分享二维码至微信打开')
  await button(page, '重试').waitFor()
  expect(await share.isDisabled()).toBe(true)
  await button(page, '重试').click()
  await share.click()
  await expect.poll(() => page.title()).toBe('image/gif')
})
