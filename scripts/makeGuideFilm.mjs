// Writes standin/media/films/breathing.mp4, the guide film of the stand-in back end: a circle to breathe along with.
// Run it again only when the film should look different: CHROMIUM_PATH=… node scripts/makeGuideFilm.mjs
import { writeFileSync } from 'node:fs'
import { chromium } from 'playwright-core'

/** One breath. */
const film = { width: 640, height: 360, framesPerSecond: 12, seconds: 10, inhaling: 4 }

const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH })
const page = await browser.newPage()
const bytes = await page.evaluate(record, film)
await browser.close()
writeFileSync('standin/media/films/breathing.mp4', Buffer.from(bytes))

/** Runs in the browser, for as long as the film lasts. */
async function record({ width, height, framesPerSecond, seconds, inhaling }) {
  const canvas = document.createElement('canvas')
  Object.assign(canvas, { width, height })
  const paper = canvas.getContext('2d')
  const draw = (time) => {
    const isInhaling = time < inhaling
    const filled = isInhaling ? time / inhaling : (seconds - time) / (seconds - inhaling)
    paper.fillStyle = '#d5ebff'
    paper.fillRect(0, 0, width, height)
    paper.fillStyle = '#378eef'
    paper.beginPath()
    paper.arc(width / 2, height / 2, 100 - 40 * Math.cos(Math.PI * filled), 0, 2 * Math.PI)
    paper.fill()
    paper.fillStyle = '#fff'
    paper.textAlign = 'center'
    paper.font = '600 36px sans-serif'
    paper.fillText(isInhaling ? '吸气' : '呼气', width / 2, height / 2 + 13)
  }
  draw(0)

  const recorder = new MediaRecorder(canvas.captureStream(framesPerSecond), {
    mimeType: 'video/mp4;codecs=avc1.42E01E',
    videoBitsPerSecond: 60_000,
    videoKeyFrameIntervalDuration: 2000,
  })
  const recorded = new Promise((resolve) => {
    recorder.ondataavailable = ({ data }) => resolve(data)
  })
  const startedAt = performance.now()
  recorder.start()
  const drawing = setInterval(() => {
    const time = (performance.now() - startedAt) / 1000
    if (time < seconds) return draw(time)
    clearInterval(drawing)
    recorder.stop()
  }, 1000 / framesPerSecond)
  return [...new Uint8Array(await (await recorded).arrayBuffer())]
}
