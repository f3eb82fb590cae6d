import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { account, button, openFromFeed, serveApp } from './harness'
import { choosePhoto, chooseVideo, uploadedCover } from './videoCover'

const app = serveApp()

beforeEach(async () => {
  await app.standIn('POST', 'reset')
  await app.standIn('PUT', 'room/alone', { actAlone: false })
})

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

/** Goes on through cropping and editing. */
async function finishCover(page: Page) {
  await button(page, '确定').click()
  await button(page, '完成').click()
}

const sizeOfCover = (page: Page) =>
  uploadedCover(page).evaluate(async (image: HTMLImageElement) => {
    await image.decode()
    return [image.naturalWidth, image.naturalHeight]
  })

test('a video whose upload broke off once is published with one of its frames as its cover', async () => {
  const { page } = await app.open(account)
  await page.route('**/oss/', (request) => request.abort(), { times: 1 })
  await chooseVideo(page)
  await page.getByText('上传失败', { exact: true }).waitFor()
  expect(await button(page, '发布').isDisabled()).toBe(true)
  await button(page, '重试').click()

  await button(page, '修改封面').click()
  const frames = page.getByRole('region', { name: '视频截取' }).locator('span img')
  await frames.nth(3).waitFor()
  const preview = page.getByRole('img', { name: '封面预览' })
  expect(await preview.getAttribute('src')).toBe(await frames.first().getAttribute('src'))
  await frames.last().evaluate((frame) => frame.scrollIntoView({ inline: 'center' }))
  const last = await frames.last().getAttribute('src')
  await expect.poll(() => preview.getAttribute('src')).toBe(last)
  await button(page, '下一步').click()
  await finishCover(page)
  // Without what is empty of the editor's page.
  expect(await sizeOfCover(page)).toEqual([360, 205])

  await page.getByPlaceholder('视频标题').fill('阳台上的呼吸操')
  await page.getByPlaceholder('视频简介').fill('坐着也能练')
  await button(page, '发布').click()
  await page.getByText('内容已经提交审核').waitFor()
  await page.goBack()
  await app.otherSide('视频 阳台上的呼吸操', '通过')
  await openFromFeed(page, '阳台上的呼吸操')
  await page.getByText('简介： 坐着也能练').waitFor()
  const playing = page.locator('video')
  await playing.evaluate((video: HTMLVideoElement) => video.play())
  await expect.poll(() => playing.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0)
})

test('a photo of the album becomes the cover once the back end takes it', async () => {
  const { page } = await app.open(account)
  await chooseVideo(page)
  await button(page, '修改封面').click()
  const refusal = { kind: 'answer', path: 'appcommon/uploadimg', code: 0, message: '图片不合规', times: 1 }
  await app.standIn('POST', 'faults', refusal)
  await choosePhoto(page, 'public/icons/icon-192.png')
  await finishCover(page)
  await page.getByRole('status').getByText('图片不合规').waitFor()
  await button(page, '重试').click()
  expect(await sizeOfCover(page)).toEqual([192, 110])
})
