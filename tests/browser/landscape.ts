import type { Page } from 'playwright-core'

export const upright = { width: 360, height: 800 }
const across = { width: 800, height: 360 }

/** No screen here can be turned: its size stands for it. */
export async function letScreenTurn(page: Page) {
  await page.exposeFunction('turnTo', (size: typeof upright) => page.setViewportSize(size))
  await page.evaluate(
    ([upright, across]) => {
      const { turnTo } = window as unknown as { turnTo: (size: unknown) => Promise<void> }
      Object.assign(screen.orientation, { lock: () => turnTo(across), unlock: () => turnTo(upright) })
    },
    [upright, across],
  )
}

export const isAcross = (page: Page) =>
  page.evaluate(() => !!document.fullscreenElement && innerWidth > innerHeight)

/** The phone's back key then does no more than this. */
export const pressBackAcross = (page: Page) => page.evaluate(() => document.exitFullscreen())

/** Another app comes to the front, or this one again. */
export const setHidden = (page: Page, hidden: boolean) =>
  page.evaluate((hidden) => {
    Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
  }, hidden)
