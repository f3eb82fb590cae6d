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
    await page.addInitScript(noteTabs)
    await page.goto(origin)
    times.push(await page.evaluate(() => window.tabs))
    await context.close()
  }
  return Math.round(times.sort((a, b) => a - b)[2])
}

/** Runs in the browser, before the app: tells when the tabs can be seen and the processor is free for a tap. */
function noteTabs() {
  const free = (delay) => scheduler.postTask(() => {}, { priority: 'user-blocking', delay })
  window.tabs = (async () => {
    while (!document.querySelector('nav')) await free(10)
    await new Promise(requestAnimationFrame)
    await free(0)
    return performance.now()
  })()
}
