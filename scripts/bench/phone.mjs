const phone = { viewport: { width: 360, height: 800 }, locale: 'zh-CN', isMobile: true, hasTouch: true }

/** A login to the stand-in back end. */
export async function session(origin) {
  return (await fetch(`${origin}/standin/session/13800000000`, { method: 'POST' })).json()
}

export async function openPhone(browser, user, deviceScaleFactor = 1) {
  const context = await browser.newContext({ ...phone, deviceScaleFactor, serviceWorkers: 'block' })
  await context.addInitScript((user) => {
    localStorage.setItem('loginAgree', 'true')
    if (!user) return
    localStorage.setItem('token', user.token)
    localStorage.setItem('USER_ID', user.userId)
  }, user)
  return { context, page: await context.newPage() }
}

/** Connects the first simulated trainer on the page that looks for one. */
export async function connectTrainer(page) {
  await page.getByRole('button', { name: 'WC01230001' }).click()
  await page.getByRole('heading', { name: '设备绑定' }).waitFor({ state: 'detached' })
}

/** Makes the processor 4 times slower, as that of a cheap phone. */
export async function slowDown(page) {
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
}

/**
 * How many milliseconds after a tap these headings take, one after the other, to be there on a slowed page that opens what it
 * shows for the first time. `find` answers the button; they are looked for among these elements.
 */
export async function timesAfterTap(browser, origin, find, headings, among = 'h2') {
  const rounds = []
  while (rounds.length < 5) {
    const { context, page } = await openPhone(browser, await session(origin))
    const button = await find(page)
    await page.waitForLoadState('networkidle')
    await slowDown(page)
    rounds.push(await button.evaluate(tapAndWait, { headings, among }))
    await context.close()
  }
  return headings.map((_, at) => rounds.map((times) => times[at]).sort((a, b) => a - b)[2])
}

/** Runs in the browser. */
async function tapAndWait(button, { headings, among }) {
  const start = performance.now()
  const times = []
  button.click()
  for (const heading of headings) {
    while (![...document.querySelectorAll(among)].some(({ textContent }) => textContent.includes(heading)))
      await new Promise((next) => requestAnimationFrame(() => setTimeout(next)))
    times.push(Math.round(performance.now() - start))
  }
  return times
}

/**
 * How smoothly something runs on a slowed page, as `count` measures it with `countFrames`. What else the machine does
 * meanwhile counts four times as well: the calmest of three times tells what the page takes.
 */
export async function smoothness(what, count) {
  const times = []
  while (times.length < 3) times.push(await count())
  return {
    [`${what} on a processor 4 times slower, frames a second`]: Math.max(
      ...times.map(({ frames }) => frames),
    ),
    [`${what} on a processor 4 times slower, longest task over 50 ms`]: Math.min(
      ...times.map(({ longest }) => longest),
    ),
  }
}

/** Runs in the browser: how many frames a second it draws meanwhile, and its longest task over 50 ms. */
export function countFrames(milliseconds) {
  let frames = 0
  let longest = 0
  new PerformanceObserver((tasks) => {
    for (const { duration } of tasks.getEntries()) longest = Math.max(longest, Math.round(duration))
  }).observe({ type: 'longtask' })
  return new Promise((resolve) => {
    const start = performance.now()
    requestAnimationFrame(function count(now) {
      frames++
      if (now - start < milliseconds) requestAnimationFrame(count)
      else resolve({ frames: Math.round((frames * 1000) / (now - start)), longest })
    })
  })
}

/** How far a finger flings a list, in pixels, and how fast, in pixels a second. */
const FLING = 6000
const SPEED = 3000

/** Flings what a page shows, up or down, and counts the frames meanwhile. */
export async function fling(page, isDown = true) {
  const devTools = await page.context().newCDPSession(page)
  const counted = page.evaluate(countFrames, (FLING / SPEED) * 1000)
  await devTools.send('Input.synthesizeScrollGesture', {
    x: 180,
    y: 600,
    yDistance: isDown ? -FLING : FLING,
    speed: SPEED,
    gestureSourceType: 'mouse',
  })
  return counted
}

/** Flings a list until so many of its items have come, and counts the frames meanwhile. */
export async function scrollThrough(items, count) {
  const flings = []
  while ((await items.count()) < count) flings.push(await fling(items.page()))
  return {
    frames: Math.round(flings.reduce((sum, { frames }) => sum + frames, 0) / flings.length),
    longest: Math.max(...flings.map(({ longest }) => longest)),
  }
}
