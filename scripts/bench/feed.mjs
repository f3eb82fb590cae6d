import { openPhone, scrollThrough, session, slowDown, smoothness } from './phone.mjs'

const ITEMS = 200

/** How smoothly a long feed scrolls on a slow phone, while its pages come in one after the other. */
export async function measureFeed(browser, origin) {
  return smoothness(`feed of ${ITEMS} items`, async () => {
    const { context, page } = await openPhone(browser, await session(origin))
    await page.goto(`${origin}/?extmsg=${encodeURIComponent(JSON.stringify({ type: 129 }))}`)
    await page.locator('article').first().waitFor()
    await page.waitForLoadState('networkidle')
    await slowDown(page)
    const counted = await scrollThrough(page.locator('article'), ITEMS)
    await context.close()
    return counted
  })
}
