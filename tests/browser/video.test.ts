import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { account, button, heading, serveApp } from './harness'

const app = serveApp()

beforeEach(() => app.standIn('POST', 'reset'))

test('a playlist that failed can be tried again and seeked in; at its end it stands at its beginning', async () => {
  const { page } = await app.open(account)
  await page.goto(`${app.origin()}/?extmsg=${JSON.stringify({ type: 104 })}`)
  await page.route('**/*.m3u8', (request) => request.abort(), { times: 1 })
  await button(page, '指导视频').click()
  await button(page, '重试').click()

  const film = page.locator('video')
  const playing = () =>
    film.evaluate(({ currentTime, paused }: HTMLVideoElement) => ({ currentTime, paused }))
  await expect.poll(playing).toMatchObject({ paused: false })
  await film.evaluate((video: HTMLVideoElement) => {
    video.currentTime = video.duration - 1
  })
  expect((await playing()).currentTime).toBeGreaterThan(5)
  await expect.poll(playing).toEqual({ currentTime: 0, paused: true })
})

async function openCover() {
  const { page } = await app.open(account)
  await page.getByText('Video cover').dispatchEvent('click')
  await heading(page, '编辑封面').waitFor()
  return page
}

/** Goes on through cropping and editing. */
async function finishCover(page: Page) {
  await button(page, '确定').click()
  await button(page, '完成').click()
}

/** The uploaded cover, which is shown as soon as the page has closed with it. */
async function sizeOfCover(page: Page) {
  const cover = page.getByAltText('图片1')
  await cover.waitFor()
  return cover.evaluate(async (image: HTMLImageElement) => {
    await image.decode()
    return [image.naturalWidth, image.naturalHeight]
  })
}

test('a frame becomes the cover, without what is empty of the editor’s page', async () => {
  const page = await openCover()
  const frames = page.getByRole('region', { name: '视频截取' }).locator('span img')
  await frames.nth(3).waitFor()
  const preview = page.getByRole('img', { name: '封面预览' })
  expect(await preview.getAttribute('src')).toBe(await frames.first().getAttribute('src'))
  await frames.last().evaluate((frame) => frame.scrollIntoView({ inline: 'center' }))
  const last = await frames.last().getAttribute('src')
  await expect.poll(() => preview.getAttribute('src')).toBe(last)

  await button(page, '下一步').click()
  await finishCover(page)
  expect(await sizeOfCover(page)).toEqual([360, 205])
})

test('a photo of the album becomes the cover once the back end takes it', async () => {
  const page = await openCover()
  const pickPhoto = async () => {
    const chooser = page.waitForEvent('filechooser')
    await button(page, '相册选择').click()
    await (await chooser).setFiles('public/icons/icon-192.png')
  }
  const refusal = { kind: 'answer', path: 'appcommon/uploadimg', code: 0, message: '图片不合规', times: 1 }
  await app.standIn('POST', 'faults', refusal)
  await pickPhoto()
  await finishCover(page)
  await page.getByRole('status').getByText('图片不合规').waitFor()

  await pickPhoto()
  await finishCover(page)
  expect(await sizeOfCover(page)).toEqual([192, 110])
})
