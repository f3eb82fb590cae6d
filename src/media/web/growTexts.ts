const ADJUST = 'text-size-adjust'

/**
 * Lets the texts of a frame's pages grow with the phone's font size, as the app's own do. Pages that see to that
 * themselves stay as they are, and so do those of other origins.
 */
export function growTexts(container: HTMLElement | null) {
  if (!container) return undefined
  const sample = document.createElement('span')
  sample.lang = 'en'
  sample.textContent = 'x'.repeat(20)
  sample.style.cssText = 'position: fixed; visibility: hidden; font: 16px monospace'
  container.append(sample)

  const grow = () => {
    const page = container.querySelector('iframe')?.contentDocument
    if (!page?.body || page.querySelector('meta[name="text-scale"]')) return
    const same = page.importNode(sample, true)
    page.documentElement.append(same)
    const isSmaller = same.offsetWidth < sample.offsetWidth
    same.remove()
    page.body.style.setProperty(ADJUST, isSmaller ? getComputedStyle(sample).getPropertyValue(ADJUST) : '')
    // The browser's controls have no room for larger texts.
    for (const player of page.querySelectorAll<HTMLElement>('audio, video'))
      player.style.setProperty(ADJUST, 'none')
  }

  const follow = () => {
    grow()
    const frame = container.querySelector('iframe')
    if (!frame?.contentDocument) return
    // The next page is there once this one has gone, and can be read long before its pictures have come.
    const growEarly = () => frame.contentDocument?.addEventListener('DOMContentLoaded', grow)
    frame.contentWindow?.addEventListener('pagehide', () => setTimeout(growEarly), { once: true })
  }

  follow()
  // A frame's load event is heard only on its way down.
  container.addEventListener('load', follow, true)
  const watcher = new ResizeObserver(grow)
  watcher.observe(sample)
  return () => watcher.disconnect()
}
