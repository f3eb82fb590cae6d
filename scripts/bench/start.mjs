import { gzipSync } from 'node:zlib'
import { openPhone, session, slowDown } from './phone.mjs'

/** Kilobytes until the login page and the home page can be used, and how long the home shell takes on a slow phone. */
export async function measureStart(browser, origin) {
  return {
    'login page, KB of script and style': await kilobytesUntil(browser, origin, undefined, '登录'),
    'home page, KB of script and style': await kilobytesUntil(
      browser,
      origin,
      await session(origin),
      '呼吸检测',
    ),
    'home shell on a processor 4 times slower, ms': await timeToHome(browser, origin),
  }
}

async function kilobytesUntil(browser, origin, user, button) {
  const { context, page } = await openPhone(browser, user)
  await page.goto(origin, { waitUntil: 'commit' })
  const files = await page.evaluate(filesUntil, button)
  const sizes = files.map(async (file) => {
    const response = await fetch(file)
    return gzipSync(Buffer.from(await response.arrayBuffer())).length
  })
  const total = (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0)
  await context.close()
  return Math.round(total / 1024)
}

/** Runs in the browser: the files that came before this button. What the app loads afterwards holds up nobody. */
async function filesUntil(name) {
  const isThere = () => [...document.querySelectorAll('button')].some((one) => one.textContent === name)
  while (!isThere()) await new Promise(requestAnimationFrame)
  const files = performance.getEntriesByType('resource').map((file) => file.name)
  return files.filter((file) => /\.(js|css)$/.test(file))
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
