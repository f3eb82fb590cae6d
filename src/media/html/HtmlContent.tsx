import DOMPurify from 'dompurify'
import { type MouseEvent, type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { fullImageUrl } from '../../api/imageUrl'
import styles from './HtmlContent.module.css'

const rules = {
  USE_PROFILES: { html: true },
  FORBID_TAGS: ['style', 'form', 'input', 'textarea', 'select', 'button', 'dialog'],
  // No text makes a noise before its reader has asked for it.
  FORBID_ATTR: ['autoplay'],
}

DOMPurify.addHook('uponSanitizeElement', (element) => {
  if (element instanceof Element && element.localName === 'oembed') element.replaceWith(videoOf(element))
})

DOMPurify.addHook('afterSanitizeAttributes', (element) => {
  if (element instanceof HTMLElement) keepStyle(element)
  if (element instanceof HTMLAnchorElement || element instanceof HTMLAreaElement) leadOutside(element)
  if (element instanceof HTMLImageElement) completeSource(element)
})

interface HtmlContentProps {
  html: string
  /** Gets the address of a web page that the user wants to see, in place of the browser. */
  onLink?: (address: string) => void
  /** Gets the full address of a picture that was tapped. */
  onPicture?: (address: string) => void
  /** Draws what takes the place of a video. */
  video?: (address: string) => ReactNode
}

interface Video {
  place: HTMLElement
  address: string
}

/** Shows HTML that the back end or its users wrote. Nothing else in the app may put foreign HTML on the screen. */
export function HtmlContent({ html, onLink, onPicture, video }: HtmlContentProps) {
  const place = useRef<HTMLDivElement>(null)
  const [videos, setVideos] = useState<Video[]>([])
  const takesVideos = video !== undefined
  useLayoutEffect(() => {
    const clean = DOMPurify.sanitize(html, { ...rules, RETURN_DOM_FRAGMENT: true })
    if (clean && takesVideos) setVideos(takeVideos(clean))
    place.current?.replaceChildren(clean ?? '')
  }, [html, takesVideos])

  const handOver = (event: MouseEvent) => {
    if (!(event.target instanceof Element)) return
    const link = event.target.closest<HTMLAnchorElement | HTMLAreaElement>('a[href], area[href]')
    if (!link) {
      if (event.target instanceof HTMLImageElement) onPicture?.(event.target.getAttribute('src') ?? '')
    } else if (onLink && link.target) {
      event.preventDefault()
      onLink(link.href)
    }
  }

  return (
    <>
      {/* biome-ignore lint/a11y: links in it answer the keyboard as well */}
      <div ref={place} className={styles.html} onClick={handOver} />
      {videos.map(({ place, address }, at) => createPortal(video?.(address), place, String(at)))}
    </>
  )
}

/**
 * The page's policy ignores a style that stands in the HTML, but not one that the app sets. What was made for a wider screen
 * becomes as narrow as this one; pictures then aren't squeezed, and texts get the lines that they need.
 */
function keepStyle(element: HTMLElement) {
  const written = element.getAttribute('style')
  if (!written) return
  const { style } = element
  style.cssText = written
  for (const width of ['width', 'minWidth'] as const) {
    if (style[width]) style[width] = `min(100%, ${style[width]})`
  }
  if (element instanceof HTMLImageElement) {
    if (style.width) style.height = 'auto'
  } else if (style.height) {
    style.minHeight = style.height
    style.height = 'auto'
  }
}

/** What has no `target` then is no web page: the phone itself calls a number or writes a mail. */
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

/** What plays a video that another page has. Nobody cleans it any more, so only a web address gets into it. */
function videoOf(embedded: Element): HTMLVideoElement {
  const video = document.createElement('video')
  const source = document.createElement('source')
  const address = embedded.getAttribute('url') ?? ''
  if (address && URL.canParse(address, location.href)) {
    const { protocol, href } = new URL(address, location.href)
    if (/^https?:$/.test(protocol)) source.src = href
  }
  video.controls = true
  video.append(source)
  return video
}

/** Leaves an empty place for what is to play each video. One that names no source leaves nothing. */
function takeVideos(clean: DocumentFragment): Video[] {
  return [...clean.querySelectorAll('video')].flatMap((video) => {
    const address = video.firstElementChild?.getAttribute('src')
    if (!address) {
      video.remove()
      return []
    }
    const place = document.createElement('div')
    video.replaceWith(place)
    return { place, address }
  })
}
