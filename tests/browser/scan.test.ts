/*
 * Checks that the registration form gets its referral code from a camera or a photo. `invitation`
 * renders a friend's invitation in a second tab and returns its screenshot along with the code it
 * should yield. That picture is then either held before a replaced camera or chosen as a file. The
 * second test starts without permission for the camera and grants it only at the end.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button, heading, serveApp } from './harness'

const app = serveApp()

/** What the friend's phone shows whom they invite. */
async function invitation(page: Page) {
  const { userId } = await app.standIn<{ userId: number }>('POST', 'session/13800000000')
  const friend = await page.context().newPage()
  await friend.goto(`${app.origin()}/api/appcommon/share/invitation?user_id=${userId}`)
  const picture = await friend.screenshot()
  await friend.close()
  // The code is the prefix with the user's id: 123 becomes OM123.
  return { picture, code: `OM${userId}` }
}

/**
 * Opened without an account, since registration is reached from the consent and the login page.
 */
async function openRegistration() {
  const { page, context } = await app.open()
  await button(page, '同意并使用').click()
  await button(page, '注册新用户').click()
  await heading(page, '用户注册').waitFor()
  return { page, context, code: page.getByRole('textbox', { name: '推荐码(可选)' }) }
}

const scan = (page: Page) => button(page, '扫描推荐码').click()

/** Holds a picture before the phone's camera. */
const showCamera = (page: Page, picture: Buffer) =>
  page.evaluate(async (picture) => {
    const image = new Image()
    image.src = `data:image/png;base64,${picture}`
    // Without waiting for the decoding, the first drawing could find no pixels.
    await image.decode()
    const canvas = document.createElement('canvas')
    canvas.width = 720
    canvas.height = 1280
    const context = canvas.getContext('2d')!
    // A canvas stream brings new frames only when the canvas is painted, so the still picture is
    // drawn again ten times a second.
    setInterval(() => context.drawImage(image, 0, 0, canvas.width, canvas.height), 100)
    // Holds for the loaded document only, so the page must not be reloaded between this and the
    // scan.
    navigator.mediaDevices.getUserMedia = async () => canvas.captureStream()
  }, picture.toString('base64'))

test("a new user's camera reads the referral code from a friend's phone", async () => {
  const { page, code } = await openRegistration()
  const friend = await invitation(page)
  await showCamera(page, friend.picture)
  await scan(page)
  await expect.poll(() => code.inputValue()).toBe(friend.code)
  await heading(page, '用户注册').waitFor()
})

test('without the camera a photo gives the referral code, and one without a code leaves it; once allowed, the camera starts', async () => {
  const { page, context, code } = await openRegistration()
  const friend = await invitation(page)
  const choose = async (picture: Buffer) => {
    // Left pending until the click has opened the chooser, and awaited only then.
    const chooser = page.waitForEvent('filechooser')
    await button(page, '相册').click()
    await (await chooser).setFiles({ name: 'photo.png', mimeType: 'image/png', buffer: picture })
    await heading(page, '用户注册').waitFor()
  }

  await scan(page)
  await button(page, '去设置').click()
  await page.getByText('请在浏览器的网站设置中允许使用相机').waitFor()
  await button(page, '退出').click()
  await choose(friend.picture)
  await expect.poll(() => code.inputValue()).toBe(friend.code)

  await scan(page)
  await button(page, '退出').click()
  // A picture of the registration page itself serves as the photo without a code.
  await choose(await page.screenshot())
  await page.getByText('图片中没有找到二维码').waitFor()
  // The code read from the earlier photo must survive the failed attempt.
  expect(await code.inputValue()).toBe(friend.code)

  await scan(page)
  await button(page, '去设置').waitFor()
  // Granted while the scanner is open: the video has to start without another tap.
  await context.grantPermissions(['camera'])
  const video = page.locator('video')
  // A video has no width until its first data is there, so this tells a running camera from an
  // empty element.
  await expect.poll(() => video.evaluate((video: HTMLVideoElement) => video.videoWidth)).toBeGreaterThan(0)
  expect(await button(page, '去设置').count()).toBe(0)
})
