import type { PDFPageProxy } from 'pdfjs-dist'
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { log } from '../../platform/log'
import styles from './PdfPages.module.css'

interface PdfPagesProps {
  pages: readonly PDFPageProxy[]
  shown: number
  /** Scrolling has brought another page before the user's eyes. */
  onShow: (page: number) => void
}

/** The pages of a document below each other, as wide as the screen. Two fingers enlarge them. */
export function PdfPages({ pages, shown, onShow }: PdfPagesProps) {
  const scroller = useRef<HTMLDivElement>(null)
  const width = useDrawnWidth()
  useLayoutEffect(() => {
    const { children } = scroller.current!
    if (mostSeen(scroller.current!) !== shown) children[shown]!.scrollIntoView()
  }, [shown])
  return (
    <div className={styles.pages} ref={scroller} onScroll={() => onShow(mostSeen(scroller.current!))}>
      {pages.map((page) => (
        <PdfPage key={page.pageNumber} page={page} width={width} />
      ))}
    </div>
  )
}

/** The page of which the largest part is in view; of several, the first. */
function mostSeen(scroller: HTMLElement): number {
  const view = scroller.getBoundingClientRect()
  const seen = [...scroller.children].map((page) => {
    const { top, bottom, height } = page.getBoundingClientRect()
    return Math.round((100 * (Math.min(bottom, view.bottom) - Math.max(top, view.top))) / height)
  })
  return seen.indexOf(Math.max(...seen))
}

/** Drawn only while it's in view or next to it: a manual has many pages, and each takes megabytes. */
function PdfPage({ page, width }: { page: PDFPageProxy; width: number }) {
  const paper = useRef<HTMLDivElement>(null)
  const [isNear, setNear] = useState(false)
  const size = page.getViewport({ scale: 1 })

  useEffect(() => {
    const watcher = new IntersectionObserver((entries) => setNear(entries.at(-1)!.isIntersecting), {
      root: paper.current!.parentElement,
      rootMargin: '50%',
    })
    watcher.observe(paper.current!)
    return () => watcher.disconnect()
  }, [])

  useEffect(() => {
    // On its way off the screen the manual is already closed.
    if (page.destroyed) return
    if (!isNear) return paper.current!.replaceChildren()
    const viewport = page.getViewport({ scale: width / size.width })
    const canvas = document.createElement('canvas')
    canvas.width = viewport.width
    canvas.height = viewport.height
    const drawing = page.render({ canvas, viewport })
    // What is already there stays until the sharper one is ready.
    drawing.promise.then(
      () => paper.current?.replaceChildren(canvas),
      (error) => log('page not drawn', page.pageNumber, error),
    )
    return () => drawing.cancel()
  }, [isNear, page, width, size.width])

  return (
    <div
      ref={paper}
      className={styles.page}
      role="img"
      aria-label={`第${page.pageNumber}页`}
      style={{ aspectRatio: `${size.width} / ${size.height}` }}
    />
  )
}

const LARGEST = 2400
const zoomed = () =>
  Math.min(LARGEST, Math.round(document.body.clientWidth * devicePixelRatio * visualViewport!.scale))

/** How many pixels a page needs to be as sharp as the screen, also when two fingers have enlarged it. */
function useDrawnWidth(): number {
  const [width, setWidth] = useState(zoomed)
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>
    const changed = () => {
      clearTimeout(timer)
      timer = setTimeout(() => setWidth(zoomed()), 200)
    }
    visualViewport!.addEventListener('resize', changed)
    return () => {
      clearTimeout(timer)
      visualViewport!.removeEventListener('resize', changed)
    }
  }, [])
  return width
}
