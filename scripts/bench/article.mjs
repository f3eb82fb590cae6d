import { timesAfterTap } from './phone.mjs'

const TITLE = '大家问得最多的一百个问题'

/** How long a slow phone takes after the tap on an article, the first one, until it can be read, and what is said about it. */
export async function measureArticle(browser, origin) {
  const findCard = async (page) => {
    await page.goto(`${origin}/?extmsg=${encodeURIComponent(JSON.stringify({ type: 129 }))}`)
    const cards = page.locator('article')
    await cards.first().waitFor()
    const card = page.getByRole('button', { name: TITLE })
    while ((await card.count()) === 0) await cards.last().scrollIntoViewIfNeeded()
    return card
  }
  const [article, comments] = await timesAfterTap(browser, origin, findCard, [TITLE, '100条评论'])
  return {
    'article with 100 comments on a processor 4 times slower, ms until it can be read': article,
    'article with 100 comments on a processor 4 times slower, ms until they can': comments,
  }
}
