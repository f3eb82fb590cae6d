// Writes scripts/screens.webp, the picture at the head of the README: four screens of the app, side by side.
// Run it again when they look different: node scripts/makeScreens.mjs
import { writeFileSync } from 'node:fs'
import { findChromium, installPackages, root } from './prepare.mjs'

installPackages()
process.env.VITE_SIMULATED_DEVICES = '1'
const { createServer } = await import('vite')
const { chromium } = await import('playwright-core')

const server = await createServer({ root, logLevel: 'error' })
await server.listen()
const origin = `http://localhost:${server.httpServer.address().port}`
const browser = await chromium.launch({ executablePath: await findChromium() })
const phone = await browser.newContext({
  viewport: { width: 360, height: 760 },
  deviceScaleFactor: 1.5,
  locale: 'zh-CN',
  isMobile: true,
  hasTouch: true,
})
const session = await (await fetch(`${origin}/standin/session/13800000000`, { method: 'POST' })).json()
await phone.addInitScript(({ token, userId }) => {
  localStorage.setItem('loginAgree', 'true')
  localStorage.setItem('token', token)
  localStorage.setItem('USER_ID', String(userId))
}, session)

const screens = [
  await screen(async (page) => {
    await tap(page, '连接设备')
    await tap(page, 'WC01230001')
    await page.getByRole('heading', { name: '设备绑定' }).waitFor({ state: 'detached' })
  }),
  await screen(async (page) => {
    // The app finds the trainer again by itself.
    await page.getByText('已连接').waitFor()
    await tap(page, '呼吸检测')
    await tap(page, '呼气检测')
    // Between the second breath and the third one.
    await page.getByText('剩余次数：1').waitFor({ timeout: 60_000 })
  }),
  await screen(async (page) => {
    await openService(page, '摇钱树')
    await tap(page, '我已知晓并同意')
  }),
  await screen(async (page) => {
    await openService(page, '呼气测试报告')
    await page.getByRole('row', { name: 'FEV1/FVC' }).waitFor()
  }),
]
const paper = await browser.newPage()
const picture = await paper.evaluate(compose, screens)
writeFileSync(`${root}/scripts/screens.webp`, Buffer.from(picture, 'base64'))
await browser.close()
await server.close()

function tap(page, name) {
  return page.getByRole('button', { name }).click()
}

async function openService(page, name) {
  await tap(page, '全部服务')
  await page.frameLocator('iframe').getByText(name, { exact: true }).dispatchEvent('click')
}

/** Starts the app anew and answers what it shows in the end, once nothing loads and nothing lies over it. */
async function screen(walk) {
  const page = await phone.newPage()
  await page.goto(origin)
  await walk(page)
  await page.waitForLoadState('networkidle')
  const above = page.locator('[role="status"] > *, [role="dialog"]').filter({ visible: true })
  await above.first().waitFor({ state: 'hidden' })
  const picture = await page.screenshot()
  await page.close()
  return picture.toString('base64')
}

/** Runs in the browser. */
async function compose(screens) {
  const gap = 36
  const images = await Promise.all(
    screens.map(async (screen) => {
      const image = new Image()
      image.src = `data:image/png;base64,${screen}`
      await image.decode()
      return image
    }),
  )
  const [{ width, height }] = images
  const canvas = document.createElement('canvas')
  canvas.width = images.length * (width + gap) + gap
  canvas.height = height + 2 * gap
  const paper = canvas.getContext('2d')
  images.forEach((image, at) => {
    const left = gap + at * (width + gap)
    paper.beginPath()
    paper.roundRect(left, gap, width, height, 30)
    paper.shadowColor = 'rgb(30 80 130 / 35%)'
    paper.shadowBlur = 24
    paper.fillStyle = '#fff'
    paper.fill()
    paper.save()
    paper.clip()
    paper.shadowColor = 'transparent'
    paper.drawImage(image, left, gap)
    paper.restore()
  })
  return canvas.toDataURL('image/webp', 0.8).split(',')[1]
}
