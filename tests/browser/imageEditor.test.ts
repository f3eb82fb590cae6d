import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, serveApp } from './harness'
import { choosePhoto, chooseVideo, uploadedCover } from './videoCover'

const app = serveApp()

const RED = [250, 77, 50, 255]
const GREEN = [45, 162, 74, 255]
const PURPLE = [78, 67, 219, 255]
const WHITE = [255, 255, 255, 255]
const GREY = [136, 136, 136, 255]

/**
 * Opens the editor for a video's cover: a picture of 280 × 160, white on the left and grey on the right, whose middle is
 * at (180, 347).
 */
async function openEditor(): Promise<Page> {
  const { page } = await app.open(account)
  const buffer = Buffer.from(
    await page.evaluate(() => {
      const canvas = Object.assign(document.createElement('canvas'), { width: 280, height: 160 })
      const context = canvas.getContext('2d')!
      context.fillStyle = '#fff'
      context.fillRect(0, 0, 140, 160)
      context.fillStyle = '#888'
      context.fillRect(140, 0, 140, 160)
      return canvas.toDataURL().split(',')[1]!
    }),
    'base64',
  )
  await chooseVideo(page)
  await button(page, '修改封面').click()
  await choosePhoto(page, { name: 'photo.png', mimeType: 'image/png', buffer })
  await button(page, '确定').click()
  await heading(page, '编辑图片').waitFor()
  return page
}

type Spot = [x: number, y: number]

async function swipe(page: Page, from: Spot, to: Spot, steps = 12) {
  await page.mouse.move(...from)
  await page.mouse.down()
  await page.mouse.move(...to, { steps })
  await page.mouse.up()
}

/** Writes a bold text and answers a spot on it. */
async function write(page: Page, text: string, colour: string): Promise<Spot> {
  // The second tap leaves the keyboard that the first has brought up.
  await button(page, '文本').dblclick()
  const field = page.getByRole('textbox', { name: '文本' })
  await page.keyboard.type(text)
  await button(page, '加粗').tap()
  await page.getByRole('slider', { name: '字号' }).fill('36')
  await button(page, colour).tap()
  const { x, y, height } = (await field.boundingBox())!
  await page.getByRole('dialog').getByRole('button', { name: '完成' }).tap()
  // The page waits a moment, as after every dialog.
  await button(page, '文本').tap({ trial: true })
  return [x + 20, y - 44 + height / 2]
}

/** Ends editing and waits for what comes out. */
async function finish(page: Page): Promise<Locator> {
  await button(page, '完成').tap()
  return uploadedPicture(page)
}

async function uploadedPicture(page: Page): Promise<Locator> {
  const cover = uploadedCover(page)
  await cover.evaluate((image: HTMLImageElement) => image.decode())
  return cover
}

/** How many pixels have a colour in the square that reaches so far from a spot. */
function count(picture: Locator, colour: number[], [x, y]: Spot, reach: number): Promise<number> {
  const square = [x - reach, y - reach, 2 * reach + 1, 2 * reach + 1] as const
  return picture.evaluate(
    (image: HTMLImageElement, { colour, square }) => {
      const { naturalWidth: width, naturalHeight: height } = image
      const context = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!
      context.drawImage(image, 0, 0)
      const { data } = context.getImageData(...square)
      return data.filter((_, at) => at % 4 === 0 && colour.every((part, i) => data[at + i] === part)).length
    },
    { colour, square },
  )
}

test('the picture comes out as the page shows it: drawn on, written on, turned and mirrored', async () => {
  const page = await openEditor()
  await button(page, '涂鸦').tap()
  await swipe(page, [60, 290], [100, 290])
  await swipe(page, [60, 330], [100, 330])
  await swipe(page, [60, 400], [100, 400])
  await button(page, '撤销').tap()
  await button(page, '马赛克').tap()
  await swipe(page, [230, 370], [300, 370], 2)

  await swipe(page, await write(page, '散步', '绿色'), [200, 400])
  await swipe(page, await write(page, '走了三公里', '紫色'), [180, 740])
  // Typing has left no mark on the button that was tapped before.
  expect(await page.locator(':focus-visible').count()).toBe(0)

  await button(page, '翻转').tap()
  await button(page, '旋转').tap()
  const picture = await finish(page)
  expect(
    await picture.evaluate((image: HTMLImageElement) => [image.naturalWidth, image.naturalHeight]),
  ).toEqual([160, 280])
  // What lay to the right of the middle now lies below it.
  const turned = ([x, y]: Spot): Spot => [80 - (y - 347), 140 + (x - 180)]
  const small: [number[], Spot][] = [
    [GREY, turned([70, 310])],
    [WHITE, turned([300, 400])],
    [RED, turned([70, 290])],
    [RED, turned([70, 330])],
    [GREY, turned([70, 400])],
  ]
  for (const [colour, spot] of small) expect(await count(picture, colour, spot, 1), `${spot}`).toBe(9)
  // The mosaic still hides the same of the photo.
  for (const x of [70, 95, 115]) expect(await count(picture, GREY, turned([x, 375]), 4)).toBe(0)
  expect(await count(picture, WHITE, turned([265, 375]), 4)).toBe(81)
  expect(await count(picture, GREEN, turned([200, 400]), 20)).toBeGreaterThan(100)
  expect(await count(picture, PURPLE, [80, 140], 140)).toBe(0)
})

test('what was drawn is kept where no picture can be made or uploaded, and until the user wants to leave', async () => {
  const page = await openEditor()
  await button(page, '涂鸦').tap()
  await swipe(page, [60, 290], [100, 290])
  await page.evaluate(() => {
    const { convertToBlob } = OffscreenCanvas.prototype
    OffscreenCanvas.prototype.convertToBlob = () => {
      OffscreenCanvas.prototype.convertToBlob = convertToBlob
      return Promise.reject(new Error('out of memory'))
    }
  })
  await button(page, '完成').tap()
  await page.getByText('图片生成失败，请重试').waitFor()
  await page.goBack()
  await button(page, '取消').click()
  await app.standIn('POST', 'faults', { kind: 'answer', path: 'appcommon/uploadimg', code: 0, times: 1 })
  await button(page, '完成').tap()
  await button(page, '重试').click()
  expect(await count(await uploadedPicture(page), RED, [30, 22], 1)).toBe(9)
})

test('the picture is still there when the phone has emptied the canvas in the background', async () => {
  const page = await openEditor()
  const right = await page.locator('canvas').evaluate((canvas: HTMLCanvasElement) => {
    canvas.width += 0
    canvas.dispatchEvent(new Event('contextrestored'))
    return [...canvas.getContext('2d')!.getImageData(300, 347, 1, 1).data]
  })
  expect(right).toEqual(GREY)
})
