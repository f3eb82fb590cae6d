import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, serveApp } from './harness'

const app = serveApp()

/** Opens the stand-in's page with every command, as an advert in a link does. */
async function openCommands(): Promise<Page> {
  const { page } = await app.open(account)
  const message = encodeURIComponent(JSON.stringify({ type: 166, url: '/h5/commands', title: '网页命令' }))
  await page.goto(`${app.origin()}/?extmsg=${message}`)
  await page.getByRole('heading', { name: '网页命令' }).waitFor()
  return page
}

test('a link opens a web page, which gets the token and can close itself', async () => {
  const page = await openCommands()
  expect(new URL(page.url()).search).toBe('')
  const web = page.frameLocator('iframe')
  await web.getByRole('button', { name: '读取登录令牌' }).click()
  const token = await page.evaluate(() => localStorage.getItem('token'))
  await web.getByText(token!).waitFor()
  await web.getByRole('button', { name: '关闭网页' }).click()
  await page.locator('iframe').waitFor({ state: 'detached' })
})

test('the back key still closes pages after a web page went on to another one', async () => {
  const page = await openCommands()
  const web = page.frameLocator('iframe')
  await web.locator('body').evaluate(() => {
    document.body.innerHTML = '<a href="/h5/commands?next">下一页</a>'
  })
  await web.getByRole('link', { name: '下一页' }).click()
  await web.getByRole('button', { name: '关闭网页' }).waitFor()
  await page.getByRole('button', { name: '返回' }).click()
  await page.locator('iframe').waitFor({ state: 'detached' })

  await page.goBack()
  await page.getByText('再按一次退出').waitFor()
})

test('texts of the back end cannot bring scripts or forms along', async () => {
  const content = `<p>正文 <a href="https://example.com/">网站</a> <a href="javascript:hacked = 1">链接</a></p>
    <img src="missing.png" onerror="hacked = 1"><form action="https://example.com/"><input name="password"></form>`
  await app.standIn('POST', 'faults', {
    kind: 'answer',
    path: 'appcommon/getclauseone',
    code: 1,
    data: { content },
  })
  const { page } = await app.open()
  await page.getByRole('button', { name: '《隐私政策》' }).click()
  const text = page.getByRole('article')
  await text.getByText('链接').click()
  expect(await text.locator('form, input, [onerror], [href^="javascript"]').count()).toBe(0)
  expect(await text.getByRole('link', { name: '网站' }).getAttribute('target')).toBe('_blank')
  expect(await page.evaluate(() => 'hacked' in window)).toBe(false)
})
