import { gzipSync } from 'node:zlib'
import { openPhone, session, slowDown } from './phone.mjs'

/** Kilobytes until the login page and the home shell can be used, and how long the home shell takes on a slow phone. */
export async function measureStart(browser, origin) {
  return {
    'login page, KB of script and style': await kilobytesUntil(browser, origin, undefined, '登录'),
    'home shell, KB of script and style': await kilobytesUntil(
      browser,
      origin,
      await session(origin),
      '首页',
    ),
    'home shell on a processor 4 times slower, ms': await timeToHome(browser, origin),
  }
}

async function kilobytesUntil(browser, origin, user, button) {
  const { context, page } = await openPhone(browser, user)
  const sizes = []
  page.on('response', (response) => {
    if (!/\.(js|css)$/.test(new URL(response.url()).pathname)) return
    sizes.push(
      response.body().then(
        (body) => gzipSync(body).length,
        () => 0,
      ),
    )
  })
  await page.goto(origin)
  await page.getByRole('button', { name: button, exact: true }).first().waitFor()
  const total = (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0)
  await context.close()
  return Math.round(total / 1024)
}

async function timeToHome(browser, origin) {
  const times = []
  for (let round = 0; round < 5; round++) {
    const { context, page } = await openPhone(browser, await session(origin))
    await slowDown(page)
    await page.goto(origin, { waitUntil: 'commit' })
    await page.getByRole('button', { name: '首页' }).waitFor()
    times.push(await page.evaluate(() => performance.now()))
    await context.close()
  }
  return Math.round(times.sort((a, b) => a - b)[2])
}
