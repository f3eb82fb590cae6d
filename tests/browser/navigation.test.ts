import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, serveApp } from './harness'
import { quickly } from './quickly'

const app = serveApp()

async function openMyTab(): Promise<Page> {
  const { page } = await app.open(account)
  await button(page, '我的').click()
  return page
}

test('the back key closes the dialog, then the page, and leaves the app at the second press only', async () => {
  const page = await openMyTab()
  await button(page, '账号设置').click()
  await page.getByRole('button', { name: '头像' }).click()
  await page.getByRole('dialog').waitFor()

  await page.goBack()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await heading(page, '账号设置').waitFor()
  await page.goBack()
  await heading(page, '账号设置').waitFor({ state: 'detached' })
  await page.goBack()
  await page.getByText('再按一次退出').waitFor()
  await page.goBack()
  expect(page.url()).toBe('about:blank')
})

test('two presses in a row count as two, and the pause after them makes the app ask again', async () => {
  const page = await openMyTab()
  for (let round = 0; round < 2; round++) {
    await button(page, '关于').click()
    await heading(page, '关于').waitFor()
    await page.evaluate(() => {
      history.back()
      history.back()
    })
    await page.getByText('再按一次退出').waitFor()
    expect(await heading(page, '关于').count()).toBe(0)
    await quickly(page, () => page.getByText('再按一次退出').waitFor({ state: 'detached' }))
  }
})

test('after a reload the back key belongs to the pages that are open now', async () => {
  const page = await openMyTab()
  await button(page, '关于').click()
  await heading(page, '关于').waitFor()
  await page.reload()
  await button(page, '我的').click()
  await button(page, '关于').click()
  await heading(page, '关于').waitFor()
  await page.goBack()
  await heading(page, '关于').waitFor({ state: 'detached' })
  await page.goBack()
  await page.getByText('再按一次退出').waitFor()
})

test('the link that the app was opened with is nowhere left to be opened again', async () => {
  const { page } = await app.open(account)
  await page.goto(`${app.origin()}/?share_type=156`)
  await heading(page, '账户信息').waitFor()
  await page.goBack()
  await heading(page, '账户信息').waitFor({ state: 'detached' })
  await page.goBack()
  await page.getByText('再按一次退出').waitFor()
  expect(page.url()).toBe(`${app.origin()}/`)
})

test('a page whose content is blocked closes once the notice was read', async () => {
  const page = await openMyTab()
  const message = '该内容无法展示'
  await app.standIn('POST', 'faults', {
    kind: 'answer',
    path: 'appcommon/messagecount',
    code: 410,
    message,
    times: 1,
  })
  await page.getByRole('button', { name: '消息中心' }).click()
  const notice = page.getByRole('dialog', { name: message })
  await notice.waitFor()
  await page.goBack()
  await notice.getByRole('button').click()
  await heading(page, '消息').waitFor({ state: 'detached' })
  await page.goBack()
  await page.getByText('再按一次退出').waitFor()
})

test('a frozen account can be left for another one, whatever else was asked meanwhile', async () => {
  const page = await openMyTab()
  await app.standIn('POST', 'faults', { kind: 'answer', code: 405 })
  await button(page, '报告').click()
  const notice = page.getByRole('dialog', { name: /已被冻结/ })
  await notice.waitFor()
  await app.standIn('DELETE', 'faults')
  await page.goBack()
  await notice.getByRole('button', { name: '用其他账号登录' }).click()
  await heading(page, '登录').waitFor()
  expect(await notice.count()).toBe(0)
  expect(await page.evaluate(() => localStorage.getItem('token'))).toBe('')
})
