/*
 * Visits a product as a buyer and as somebody who recommends it. The first test plays its films
 * and reads its reviews; the other two pass the product on by code, share sheet or link. shares
 * reads from the request log which shares the back end was told of, and scan turns the code on the
 * screen back into its address. The log isn't reset between the tests, so the one that expects no
 * shares has to run before the one that makes one.
 */
import type { Page } from 'playwright-core'
import decodeQR from 'qr/decode.js'
import { expect, test } from 'vitest'
import { account, button, heading, openService, serveApp } from './harness'

const app = serveApp()
const TRAINER = '智能呼吸训练器 家用肺功能锻炼仪'

const inShop = (page: Page, title: string) => page.getByRole('button', { name: title })

async function openProduct(page: Page, title: string) {
  await openService(page, '呼吸商城')
  await inShop(page, title).click()
  await heading(page, title).waitFor()
}

const shares = () => app.standIn<{ data: object }[]>('GET', 'requests?path=user/integral/share')

test('the shop leads to a product with its film, its pictures and what buyers say of it', async () => {
  const { page } = await app.open(account)
  await openProduct(page, TRAINER)

  const pictures = page.getByRole('region', { name: '商品图片' })
  await pictures.getByText('1 / 4').waitFor()
  await button(page, '播放视频').click()
  const film = pictures.locator('video')
  // A time above 0 proves that the film is playing, not merely shown.
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0)
  // Jumps to the end rather than sit through the film; the play button must then come back.
  await film.evaluate((video: HTMLVideoElement) => {
    video.currentTime = video.duration
  })
  await button(page, '播放视频').waitFor()

  const explained = page.getByRole('article').locator('video')
  await explained.scrollIntoViewIfNeeded()
  // readyState rises above 0 once the browser knows the film's length and size, so the file could
  // be loaded.
  await expect
    .poll(() => explained.evaluate((video: HTMLVideoElement) => video.readyState))
    .toBeGreaterThan(0)

  await button(page, '评价').click()
  await page.getByRole('tab', { name: '差评(3)' }).click()
  const review = page.getByRole('listitem').filter({ hasText: '包装盒压坏了' }).first()
  await review.getByText('给您添麻烦了，已为您补发。').waitFor()
  // A bad review is already in sight, so the list is filtered and a good one can't just be late.
  expect(await page.getByText('每天练十分钟').count()).toBe(0)
  await review.getByRole('button').first().click()
  await page.getByRole('dialog').getByAltText('图片1').waitFor()
})

test('a code on the screen leads who scans it to the product', async () => {
  const { page } = await app.open(account)
  await openProduct(page, TRAINER)
  await button(page, '分享赚呼吸豆').click()
  await button(page, '生成二维码').click()
  const address = await scan(page)
  expect(address).toContain(`app_user_id=${await page.evaluate(() => localStorage.getItem('USER_ID'))}`)
  await page.goto(address)
  await heading(page, TRAINER).waitFor()
  // Putting a code on the screen, and even opening its address, isn't yet a share.
  expect(await shares()).toEqual([])
})

test('a product is handed to the share sheet, or its link is copied; only what was shared is told', async () => {
  const { page, context } = await app.open(account)
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await openProduct(page, '指夹血氧仪 家用血氧饱和度监测')
  // A browser rejects with AbortError when the user closes the sheet. That is a change of mind, so
  // nothing may be reported.
  await page.evaluate(() => {
    navigator.share = () => Promise.reject(new DOMException('closed', 'AbortError'))
  })
  await button(page, '分享').click()

  // With another error the sheet can't be used at all, and the app falls back to copying the link.
  await page.evaluate(() => {
    navigator.share = () => Promise.reject(new TypeError('no sheet'))
  })
  await button(page, '分享').click()
  await page.getByText('链接已复制，可粘贴发送给好友').waitFor()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toContain('product_id=502')
  // 分享 was pressed twice, but one share is expected, the one that ended with a copied link. It's
  // polled because the report may arrive after the notice.
  await expect.poll(shares).toMatchObject([{ data: { type: '商品分享' } }])
})

/** What a camera reads on the poster, its logo included. */
async function scan(page: Page): Promise<string> {
  const code = page.getByRole('img', { name: 'qr code' })
  // A trial click presses nothing, but waits until the code is visible, still and uncovered, so
  // the screenshot doesn't catch it moving.
  await code.click({ trial: true })
  const picture = (await code.screenshot()).toString('base64')
  // The browser does the decoding of the image. Text goes in and a plain array comes out, as both
  // must survive the passage between test and page. There are four numbers for each pixel, so a
  // code of 100 by 100 gives 40,000.
  const { width, height, data } = await page.evaluate(async (picture) => {
    const bytes = Uint8Array.from(atob(picture), (letter) => letter.charCodeAt(0))
    const bitmap = await createImageBitmap(new Blob([bytes]))
    const { width, height } = bitmap
    const canvas = new OffscreenCanvas(width, height).getContext('2d')!
    canvas.drawImage(bitmap, 0, 0)
    return { width, height, data: [...canvas.getImageData(0, 0, width, height).data] }
  }, picture)
  return decodeQR({ width, height, data: Uint8Array.from(data) })
}
