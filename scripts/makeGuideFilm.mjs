// Writes standin/films/breathing.webm, the guide film of the stand-in back end: a circle to breathe along with.
// Run it again only when the film should look different: CHROMIUM_PATH=… node scripts/makeGuideFilm.mjs
import { writeFileSync } from 'node:fs'
import { chromium } from 'playwright-core'

/** One breath. */
const film = { width: 640, height: 360, framesPerSecond: 12, seconds: 10, inhaling: 4 }

const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH })
const page = await browser.newPage()
// Only pages of a secure origin may encode.
await page.route('http://localhost/', (route) => route.fulfill({ contentType: 'text/html', body: '' }))
await page.goto('http://localhost/')
const frames = await page.evaluate(drawFrames, film)
await browser.close()
writeFileSync('standin/films/breathing.webm', webm(frames))

/** Runs in the browser: answers the film's encoded frames. */
async function drawFrames({ width, height, framesPerSecond, seconds, inhaling }) {
  const paper = new OffscreenCanvas(width, height).getContext('2d')
  const frames = []
  const encoder = new VideoEncoder({
    output(chunk) {
      const bytes = new Uint8Array(chunk.byteLength)
      chunk.copyTo(bytes)
      frames.push({ at: chunk.timestamp / 1000, isKey: chunk.type === 'key', bytes: [...bytes] })
    },
    error: console.error,
  })
  encoder.configure({ codec: 'vp09.00.21.08', width, height, bitrate: 20_000, framerate: framesPerSecond })

  for (let number = 0; number < framesPerSecond * seconds; number++) {
    const time = number / framesPerSecond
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
    const frame = new VideoFrame(paper.canvas, { timestamp: time * 1e6 })
    encoder.encode(frame)
    frame.close()
  }
  await encoder.flush()
  return frames
}

/** A WebM file is made of elements: an id, the length, and bytes or further elements. */
function webm(frames) {
  const element = (id, ...content) => {
    const body = Buffer.concat(content)
    const length = Buffer.alloc(8)
    length.writeBigUInt64BE(BigInt(body.length) | (1n << 56n))
    return Buffer.concat([Buffer.from(id, 'hex'), length, body])
  }
  const number = (id, value) => element(id, Buffer.from([value >> 24, value >> 16, value >> 8, value]))
  const real = (id, value) => {
    const bytes = Buffer.alloc(8)
    bytes.writeDoubleBE(value)
    return element(id, bytes)
  }
  const text = (id, value) => element(id, Buffer.from(value))

  const header = element('1a45dfa3', text('4282', 'webm'), number('4287', 2), number('4285', 2))
  const info = element(
    '1549a966',
    number('2ad7b1', 1e6),
    real('4489', film.seconds * 1000),
    text('4d80', 'Ombrix'),
    text('5741', 'Ombrix'),
  )
  const size = element('e0', number('b0', film.width), number('ba', film.height))
  const track = element('ae', number('d7', 1), number('73c5', 1), number('83', 1), text('86', 'V_VP9'), size)

  const blocks = frames.map(({ at, isKey, bytes }) => {
    const head = Buffer.from([0x81, 0, 0, isKey ? 0x80 : 0])
    head.writeInt16BE(Math.round(at), 1)
    return element('a3', head, Buffer.from(bytes))
  })
  const cluster = element('1f43b675', number('e7', 0), ...blocks)
  return Buffer.concat([header, element('18538067', info, element('1654ae6b', track), cluster)])
}
