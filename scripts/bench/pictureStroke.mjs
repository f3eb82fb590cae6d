/*
 * Puts a large photo on the cover of a video, covers it with twenty strokes and then counts frames
 * while a simulated finger keeps drawing. The photo is made in the page and handed back through
 * the file chooser; the touches go through the DevTools protocol. Only the counted strokes run on
 * the slowed processor.
 */
import { countFrames, openPhone, session, slowDown, smoothness } from './phone.mjs'

const DRAWN = 5000

/** How smoothly a finger draws over the cover of a video on a slow phone, where much is drawn already. */
export async function measurePictureStroke(browser, origin) {
  // A scale factor of 3 turns the 360 × 800 viewport into 1080 × 2400 pixels, nine times as many
  // to draw as at 1.
  const { context, page } = await openPhone(browser, await session(origin), 3)
  const tap = (name) => page.getByRole('button', { name }).click()
  const choose = async (name, file) => {
    // The wait starts before the tap, or the chooser could open unnoticed.
    const chooser = page.waitForEvent('filechooser')
    await tap(name)
    await (await chooser).setFiles(file)
  }
  await page.goto(`${origin}/?extmsg=${encodeURIComponent(JSON.stringify({ type: 133 }))}`)
  await tap('上传视频')
  await choose('从相册选择', 'standin/media/films/breathing.mp4')
  await tap('修改封面')
  const buffer = Buffer.from(await page.evaluate(takePhoto), 'base64')
  await choose('相册选择', { name: 'photo.jpg', mimeType: 'image/jpeg', buffer })
  await tap('确定')
  await tap('涂鸦')
  const finger = await touchScreen(page)
  for (let stroke = 0; stroke < 20; stroke++) await finger.draw(100)
  await slowDown(page)
  const figures = await smoothness('drawing over a photo', async () => {
    // Not awaited yet, so that counting and drawing run over the same five seconds.
    const counted = page.evaluate(countFrames, DRAWN)
    await finger.draw(DRAWN)
    return counted
  })
  await context.close()
  return figures
}

async function touchScreen(page) {
  const devTools = await page.context().newCDPSession(page)
  const touch = (type, ...touchPoints) => devTools.send('Input.dispatchTouchEvent', { type, touchPoints })
  return {
    /** One stroke in curls, for so many milliseconds. */
    async draw(milliseconds) {
      const start = performance.now()
      // The curls stay within x 30 to 330 and y 220 to 460, inside the viewport. A stroke begins
      // at (180, 460).
      const at = (passed) => ({
        x: 180 + 150 * Math.sin(passed / 300),
        y: 340 + 120 * Math.cos(passed / 470),
      })
      await touch('touchStart', at(0))
      // The position follows the clock, not the number of moves: a page that answers slowly gets
      // fewer points farther apart, not a longer stroke.
      for (let passed = 0; passed < milliseconds; passed = performance.now() - start)
        await touch('touchMove', at(passed))
      await touch('touchEnd')
    },
  }
}

/** Runs in the browser: a photo with as much to see as a real one. */
async function takePhoto() {
  const canvas = new OffscreenCanvas(4000, 3000)
  const context = canvas.getContext('2d')
  // Computed without chance, so every run gets the same picture: rectangle 1 has hue 47 and lies
  // at (3919, 2729).
  for (let i = 0; i < 20_000; i++) {
    context.fillStyle = `hsl(${(i * 47) % 360} 60% 60%)`
    context.fillRect((i * 7919) % 4000, (i * 104729) % 3000, 90, 90)
  }
  const photo = await canvas.convertToBlob({ type: 'image/jpeg' })
  return new Promise((resolve) => {
    const reader = new FileReader()
    // A data URL carries its Base64 after the comma, and text can be returned from the page where
    // a blob can't.
    reader.onload = () => resolve(reader.result.split(',')[1])
    reader.readAsDataURL(photo)
  })
}
