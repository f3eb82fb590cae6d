import DOMPurify from 'dompurify'
import { useMemo } from 'react'
import { fullImageUrl } from '../../api/imageUrl'
import styles from './HtmlContent.module.css'

const rules = {
  USE_PROFILES: { html: true },
  FORBID_TAGS: ['style', 'form', 'input', 'textarea', 'select', 'button', 'dialog'],
}

DOMPurify.addHook('afterSanitizeAttributes', (element) => {
  if (element instanceof HTMLAnchorElement) leadOutside(element)
  if (element instanceof HTMLImageElement) completeSource(element)
})

/** Shows HTML that the back end or its users wrote. Nothing else in the app may put foreign HTML on the screen. */
export function HtmlContent({ html }: { html: string }) {
  const clean = useMemo(() => DOMPurify.sanitize(html, rules), [html])
  // biome-ignore lint/security/noDangerouslySetInnerHtml: this is the one place, and it has been cleaned
  return <div className={styles.html} dangerouslySetInnerHTML={{ __html: clean }} />
}

function leadOutside(link: HTMLAnchorElement) {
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
  if (source && !source.startsWith('data:')) picture.src = fullImageUrl(source)
}
