import { ChevronLeft } from 'lucide-react'
import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { BLUE_GRADIENT, useStatusBarColour } from '../ui/layers/statusBar'
import { takeFocus } from '../ui/layers/takeFocus'
import { pageDrawn } from '../ui/overlays/toast'
import { phrases } from '../ui/phrases'
import styles from './PageFrame.module.css'

interface PageFrameProps {
  title: ReactNode
  /** What screen readers call the page where no title says it. */
  name?: string
  onBack?: () => void
  /** Plain buttons at the right end of the title bar: they get their look here. */
  actions?: ReactNode
  /** A `SearchBar` in place of title and actions; screen readers still find the title. */
  search?: ReactNode
  /** Stays below the scrolling content, such as a form's button. */
  footer?: ReactNode
  /** The app's light grey unless given. */
  background?: string
  /**
   * White letters on the app's blue, a warm red or violet, on a band with a gradient, or on what the page itself lays
   * behind everything; dark ones on white unless given. One that lies over the content stays clear until it has a title.
   */
  bar?: 'blue' | 'warm' | 'violet' | 'band' | 'night' | 'over'
  /** The content scrolls by itself, as lists with pull-to-refresh do. */
  ownScroll?: boolean
  children: ReactNode
}

const barColours = {
  blue: '#049aff',
  warm: '#f4433c',
  violet: '#5b3fc4',
  band: BLUE_GRADIENT,
  night: '#12283a',
  over: '#ffffff',
}

/** A page with its title bar and its scrolling content. */
export function PageFrame({
  title,
  name,
  onBack,
  actions,
  search,
  footer,
  background,
  bar,
  ownScroll,
  children,
}: PageFrameProps) {
  const heading = useRef<HTMLHeadingElement>(null)
  useLayoutEffect(() => takeFocus(heading.current!), [])
  const hasFooter = Boolean(footer)
  // biome-ignore lint/correctness/useExhaustiveDependencies: it can come once the page has loaded
  useLayoutEffect(() => pageDrawn.notify(), [hasFooter])
  useStatusBarColour(bar ? barColours[bar] : '#ffffff')
  return (
    <div className={styles.frame} data-bar={bar} style={{ background }}>
      <header className={styles.bar}>
        {onBack && (
          <button type="button" className={styles.back} aria-label="返回" onClick={onBack}>
            <ChevronLeft size="0.48rem" />
          </button>
        )}
        <h1 className={search ? styles.unseen : styles.title} ref={heading} tabIndex={-1} aria-label={name}>
          {phrases(title)}
        </h1>
        {search || <div className={styles.actions}>{actions}</div>}
      </header>
      <main className={ownScroll ? styles.fixed : styles.content}>{children}</main>
      {footer && <footer className={styles.footer}>{footer}</footer>}
    </div>
  )
}
