import { openPhone, session, slowDown } from './phone.mjs'

const TITLE = '大家问得最多的一百个问题'

/** How long a slow phone takes after the tap on an article, the first one, until it can be read, and what is said about it. */
export async function measureArticle(browser, origin) {
  const rounds = []
  while (rounds.length < 5) {
    const { context, page } = await openPhone(browser, await session(origin))
    await page.goto(`${origin}/?extmsg=${encodeURIComponent(JSON.stringify({ type: 129 }))}`)
    const cards = page.locator('article')
    await cards.first().waitFor()
    const card = page.getByRole('button', { name: TITLE })
    while ((await card.count()) === 0) await cards.last().scrollIntoViewIfNeeded()
    await page.waitForLoadState('networkidle')
    await slowDown(page)
    rounds.push(await card.evaluate(timesToRead, TITLE))
    await context.close()
  }
  const median = (part) => rounds.map((times) => times[part]).sort((a, b) => a - b)[2]
  return {
    'article with 100 comments on a processor 4 times slower, ms until it can be read': median('article'),
    'article with 100 comments on a processor 4 times slower, ms until they can': median('comments'),
  }
}

/** Runs in the browser. */
async function timesToRead(card, title) {
  const start = performance.now()
  const timeUntil = async (heading) => {
    while (![...document.querySelectorAll('h2')].some(({ textContent }) => textContent.includes(heading)))
      await new Promise((next) => requestAnimationFrame(() => setTimeout(next)))
    return Math.round(performance.now() - start)
  }
  card.click()
  return { article: await timeUntil(title), comments: await timeUntil('100条评论') }
}
