import type { Page } from 'playwright-core'

/** Small and large phones, with large and small letters. The app goes on at the size of the last one. */
const phones = [
  { width: 360, height: 800, textScale: 2 },
  { width: 412, height: 915, textScale: 2 },
  { width: 412, height: 915, textScale: 1 },
  { width: 360, height: 800, textScale: 1 },
]

/** Finds texts and controls that an edge cuts off, and texts written over each other, in what the app shows now. */
export const findUnreadable = (page: Page) => page.evaluate(findInLayer, TOP_LAYER)

/** Answers a function that does so on each of these phones. */
export async function findOnEveryPhone(page: Page) {
  const settings = await page.context().newCDPSession(page)
  // Nobody watches how pages and dialogs come.
  await settings.send('Animation.enable')
  await settings.send('Animation.setPlaybackRate', { playbackRate: 10 })
  return async () => {
    const faults: string[] = []
    for (const { textScale, ...size } of phones) {
      await settings.send('Emulation.setEmulatedOSTextScale', { scale: textScale })
      await page.setViewportSize(size)
      const found = await findUnreadable(page)
      faults.push(...found.map((fault) => `${fault} at ${size.width} × ${size.height}, ${textScale * 100} %`))
    }
    return faults
  }
}

/** The page or dialog that takes the taps. */
export const TOP_LAYER = '#app > div > :not([inert], [aria-hidden], [role="status"])'

type Edges = Pick<DOMRect, 'left' | 'right' | 'top' | 'bottom'>

/** Runs in the browser. */
async function findInLayer(topLayer: string): Promise<string[]> {
  // What measures itself has its new size after the next frame.
  await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)))
  const faults = new Set<string>()
  const lines: { text: string; box: Edges; layer: Element }[] = []
  const range = document.createRange()

  const within = (one: Edges, other: Edges): Edges => ({
    left: Math.max(one.left, other.left),
    right: Math.min(one.right, other.right),
    top: Math.max(one.top, other.top),
    bottom: Math.min(one.bottom, other.bottom),
  })
  const overlap = (one: Edges, other: Edges) => {
    const { left, right, top, bottom } = within(one, other)
    return right - left > 2 && bottom - top > 2
  }
  /** Without what letters leave free above and below them, and pictures can do without. */
  const inner = ({ x, y, width, height }: DOMRect) => new DOMRect(x, y + height / 5, width, (height * 3) / 5)

  function check(box: Edges, view: Edges, what: string) {
    const isCutBeside = box.left < view.left - 1 || box.right > view.right + 1
    // What lies wholly below an edge is folded away, unless that's the edge of the screen.
    const isCutBelow = box.bottom > view.bottom && (box.top < view.bottom || view.bottom === innerHeight)
    if (isCutBeside || isCutBelow) faults.add(`cuts off "${what}"`)
  }

  /** A finger can bring into `view` what the element holds. What belongs to one layer moves together. */
  function lookAt(element: Element, view: Edges, layer: Element) {
    const style = getComputedStyle(element)
    const box = element.getBoundingClientRect()
    // What only screen readers get is no larger.
    if (style.display === 'none' || style.clipPath !== 'none' || (box.width < 2 && box.height < 2)) return
    const isSwiped = element.matches('.adm-swiper, [class*="adm-swipe-action-actions"]')
    if (isSwiped || style.overflow === 'auto hidden') return

    const isShortened = style.textOverflow === 'ellipsis' || style.webkitLineClamp !== 'none'
    if (isShortened || element.matches('button, input, textarea, img, canvas'))
      check(inner(box), view, element.textContent || element.outerHTML.slice(0, 80))

    if (style.overflow !== 'visible') view = within(box, view)
    if (style.overflowX === 'auto') view = { ...view, left: -Infinity, right: Infinity }
    if (style.overflowY === 'auto') view = { ...view, top: -Infinity, bottom: Infinity }
    // What the browser leaves out while it's out of view doesn't have its place yet.
    const isApart = style.contentVisibility === 'auto' || /fixed|sticky/.test(style.position)
    if (isApart || style.overflow.includes('auto')) layer = element

    for (const child of element.childNodes) {
      const text = child.textContent!.trim()
      if (child instanceof Element) lookAt(child, view, layer)
      else if (text && style.visibility === 'visible') {
        range.selectNodeContents(child)
        for (const line of Array.from(range.getClientRects(), inner)) {
          if (!isShortened) check(line, view, text)
          const seen = within(line, view)
          const under = lines.find(
            (one) => one.layer === layer && one.text !== text && overlap(one.box, seen),
          )
          if (under) faults.add(`writes "${text}" over "${under.text}"`)
          lines.push({ text, box: seen, layer })
        }
      }
    }
  }

  const top = document.querySelector(topLayer)!
  lookAt(top, { left: 0, right: innerWidth, top: 0, bottom: innerHeight }, top)
  return [...faults]
}
