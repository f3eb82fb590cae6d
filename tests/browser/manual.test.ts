import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, serveApp } from './harness'

const app = serveApp()

async function tapManual(page: Page) {
  await page.getByRole('navigation').getByRole('button', { name: '我的' }).click()
  await button(page, '关于').click()
  await heading(page, '关于').waitFor()
  await page.getByRole('button', { name: /使用说明书/ }).click()
}

async function openManual(page: Page) {
  await tapManual(page)
  await page.getByText('1 - 6').waitFor()
  await page.getByRole('img', { name: '第1页' }).locator('canvas').waitFor()
}

/** Whether the phone keeps a file whose name contains this. */
const isKept = (page: Page, name: string) =>
  page.evaluate(async (part) => {
    const shelves = await Promise.all((await caches.keys()).map((shelf) => caches.open(shelf)))
    const files = await Promise.all(shelves.map((shelf) => shelf.keys()))
    return files.flat().some(({ url }) => url.includes(part))
  }, name)

test('the manual is leafed through, and opens again without a network', async () => {
  const { page, context } = await app.open({ ...account, keepsFiles: true })
  await page.waitForFunction(() => navigator.serviceWorker.controller)
  await openManual(page)
  await button(page, '上一页').click()
  for (const shown of ['2 - 6', '3 - 6', '4 - 6', '5 - 6', '6 - 6', '6 - 6']) {
    await button(page, '下一页').click()
    await page.getByText(shown).waitFor()
  }
  await page.getByRole('img', { name: '第2页' }).scrollIntoViewIfNeeded()
  await page.getByText('2 - 6').waitFor()
  // Each page takes megabytes: those far away aren't drawn.
  expect(await page.getByRole('img', { name: '第6页' }).locator('canvas').count()).toBe(0)

  // Any page may need these, also one that is first read without a network.
  for (const name of ['openjpeg', 'GBK-EUC-H']) await expect.poll(() => isKept(page, name)).toBe(true)
  await context.setOffline(true)
  await page.reload()
  await openManual(page)
})

test('a phone without room for the manual still shows it', async () => {
  const { page, context } = await app.open({ ...account, keepsFiles: true })
  await page.waitForFunction(() => navigator.serviceWorker.controller)
  const storage = await context.newCDPSession(page)
  await storage.send('Storage.overrideQuotaForOrigin', { origin: app.origin(), quotaSize: 1000 })
  await openManual(page)
})

test('a manual whose viewer has not come whole opens with the next try', async () => {
  const { page, context } = await app.open({ ...account, keepsFiles: true })
  await page.waitForFunction(() => navigator.serviceWorker.controller)
  await openManual(page)
  await page.evaluate(async () => {
    for (const name of await caches.keys()) {
      const shelf = await caches.open(name)
      for (const file of await shelf.keys()) if (file.url.includes('pdf.worker')) await shelf.delete(file)
    }
  })
  await context.setOffline(true)
  await page.reload()
  await tapManual(page)
  await page.getByText('网络请求错误').waitFor()
  await context.setOffline(false)
  await button(page, '重试').click()
  await page.getByText('1 - 6').waitFor()
})
