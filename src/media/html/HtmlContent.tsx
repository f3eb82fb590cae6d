import DOMPurify from 'dompurify'
import { useLayoutEffect, useRef } from 'react'
import { fullImageUrl } from '../../api/imageUrl'
import styles from './HtmlContent.module.css'

const rules = {
  USE_PROFILES: { html: true },
  FORBID_TAGS: ['style', 'form', 'input', 'textarea', 'select', 'button', 'dialog'],
}

DOMPurify.addHook('afterSanitizeAttributes', (element) => {
  if (element instanceof HTMLElement) keepStyle(element)
  if (element instanceof HTMLAnchorElement || element instanceof HTMLAreaElement) leadOutside(element)
  if (element instanceof HTMLImageElement) completeSource(element)
})

/** Shows HTML that the back end or its users wrote. Nothing else in the app may put foreign HTML on the screen. */
export function HtmlContent({ html }: { html: string }) {
  const place = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const clean = DOMPurify.sanitize(html, { ...rules, RETURN_DOM_FRAGMENT: true })
    place.current?.replaceChildren(clean ?? '')
  }, [html])
  return <div ref={place} className={styles.html} />
}

/** The page's policy ignores a style that stands in the HTML, but not one that the app sets. */
function keepStyle(element: HTMLElement) {
  const style = element.getAttribute('style')
  if (style) element.style.cssText = style
}

function leadOutside(link: HTMLAnchorElement | HTMLAreaElement) {
  const address = link.getAttribute('href') ?? ''
  if (/^https?:/i.test(address)) {
    link.target = '_blank'
    link.rel = 'noopener noreferrer'
  } else if (!/^(tel|mailto):/i.test(address)) {
    link.removeAttribute('href')
  }
}

function completeSource(picture: HTMLImageElement) {
  const source = picture.getAttribute('src')
  if (source && !/^(data:|\/\/)/i.test(source)) picture.src = fullImageUrl(source)
}
