/**
 * Lets the texts of a frame's pages grow with the phone's font size, as the app's own do. Pages that see to that
 * themselves stay as they are, and so do those of other origins.
 */
export function growTexts(container: HTMLElement | null) {
  const frame = container?.querySelector('iframe')
  if (!frame) return undefined
  // Its size tells when the phone's font size changes.
  const sample = document.createElement('span')
  sample.textContent = 'x'
  sample.style.cssText = 'position: fixed; visibility: hidden'
  frame.after(sample)
  let style: CSSStyleSheet

  // The browser's controls for films have no room for larger texts.
  const grow = () =>
    style.replaceSync(`
      :root:not(:has(meta[name="text-scale"])) body {
        text-size-adjust: ${getComputedStyle(sample).getPropertyValue('text-size-adjust')};
      }
      audio, video { text-size-adjust: none }`)

  const follow = () => {
    const page = frame.contentDocument
    if (!page?.defaultView || page.adoptedStyleSheets.includes(style)) return
    style = new page.defaultView.CSSStyleSheet()
    page.adoptedStyleSheets.push(style)
    grow()
    // By then the next page has taken its place, still empty.
    page.defaultView.addEventListener('pagehide', () => setTimeout(follow))
  }

  follow()
  // Pages of other origins don't tell when they go.
  frame.addEventListener('load', follow)
  const watcher = new ResizeObserver(grow)
  watcher.observe(sample)
  return () => watcher.disconnect()
}
