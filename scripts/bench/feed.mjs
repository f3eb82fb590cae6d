import { countFrames, openPhone, session, slowDown, smoothness } from './phone.mjs'

const ITEMS = 200
/** How far a finger flings it, in pixels, and how fast, in pixels a second. */
const FLING = 6000
const SPEED = 3000

/** How smoothly a long feed scrolls on a slow phone, while its pages come in one after the other. */
export async function measureFeed(browser, origin) {
  return smoothness(`feed of ${ITEMS} items`, async () => {
    const { context, page } = await openPhone(browser, await session(origin))
    await page.goto(`${origin}/?extmsg=${encodeURIComponent(JSON.stringify({ type: 129 }))}`)
    await page.locator('article').first().waitFor()
    await page.waitForLoadState('networkidle')
    await slowDown(page)
    const flings = await scrollThrough(page)
    await context.close()
    return {
      frames: Math.round(flings.reduce((sum, { frames }) => sum + frames, 0) / flings.length),
      longest: Math.max(...flings.map(({ longest }) => longest)),
    }
  })
}

async function scrollThrough(page) {
  const devTools = await page.context().newCDPSession(page)
  const flings = []
  while ((await page.locator('article').count()) < ITEMS) {
    const counted = page.evaluate(countFrames, (FLING / SPEED) * 1000)
    await devTools.send('Input.synthesizeScrollGesture', {
      x: 180,
      y: 600,
      yDistance: -FLING,
      speed: SPEED,
      gestureSourceType: 'mouse',
    })
    flings.push(await counted)
  }
  return flings
}
