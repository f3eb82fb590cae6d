import { countFrames, openPhone, session, slowDown, smoothness } from './phone.mjs'

const ITEMS = 200
/** As fast as a finger flings it, in pixels a second. */
const SPEED = 3000

/** How smoothly a long feed scrolls on a slow phone, while its pages come in one after the other. */
export async function measureFeed(browser, origin) {
  return smoothness(`feed of ${ITEMS} items`, async () => {
    const { context, page } = await openPhone(browser, await session(origin))
    await page.goto(`${origin}/?extmsg=${encodeURIComponent(JSON.stringify({ type: 129 }))}`)
    await page.locator('article').first().waitFor()
    await page.waitForLoadState('networkidle')
    await slowDown(page)
    const figures = await scrollPast(page, ITEMS)
    await context.close()
    return figures
  })
}

async function scrollPast(page, items) {
  const devTools = await page.context().newCDPSession(page)
  const rounds = []
  while ((await page.locator('article').count()) < items) {
    const counted = page.evaluate(countFrames, 2000)
    await devTools.send('Input.synthesizeScrollGesture', {
      x: 180,
      y: 600,
      yDistance: -2 * SPEED,
      speed: SPEED,
      gestureSourceType: 'mouse',
    })
    rounds.push(await counted)
  }
  return {
    frames: Math.min(...rounds.map(({ frames }) => frames)),
    longest: Math.max(...rounds.map(({ longest }) => longest)),
  }
}
