import { fling, openPhone, scrollThrough, session, slowDown, smoothness, timesAfterTap } from './phone.mjs'

const PRODUCTS = 200

/** How long a slow phone takes from a coupon to what can be bought with it, and how smoothly a large shop scrolls there. */
export async function measureShopHome(browser, origin) {
  const findCoupon = async (page) => {
    await page.goto(`${origin}/?share_type=138`)
    const coupon = page.getByRole('button', { name: '满100减10' })
    await coupon.waitFor()
    return coupon
  }
  const [time] = await timesAfterTap(browser, origin, findCoupon, ['智能呼吸训练器'], 'li')
  return {
    'shop home on a processor 4 times slower, ms until its products show': time,
    ...(await smoothness(`${PRODUCTS} products`, () => scrollShop(browser, origin))),
  }
}

async function scrollShop(browser, origin) {
  const { context, page } = await openPhone(browser, await session(origin))
  const data = { data: Array.from({ length: PRODUCTS }, (_, at) => product(at, origin)) }
  const answer = { kind: 'answer', path: 'veridaza/product/list', code: 1, data, times: 1 }
  await fetch(`${origin}/standin/faults`, { method: 'POST', body: JSON.stringify(answer) })
  await page.goto(`${origin}/?share_type=134`)
  const products = page.getByRole('listitem')
  await products.first().waitFor()
  await page.waitForLoadState('networkidle')
  await scrollThrough(products, PRODUCTS)
  await slowDown(page)
  const counted = await fling(page, false)
  await context.close()
  return counted
}

/** Its picture is none that the stand-in draws: a page takes much longer for an SVG than for a photo. */
const product = (at, origin) => ({
  id: at + 1,
  title: `雾化面罩 成人儿童通用 第${at + 1}款`,
  price: 19.9 + at,
  sales: String(at),
  images: { images0: { image: `${origin}/icons/icon-192.png?${at}` } },
})
