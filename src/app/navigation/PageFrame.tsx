import { ChevronLeft } from 'lucide-react'
import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { takeFocus } from '../../ui/layers/focus'
import { BLUE_BAR, useStatusBarColour } from '../../ui/layers/statusBar'
import styles from './PageFrame.module.css'

export interface PageFrameProps {
  title: ReactNode
  onBack?: () => void
  /** Plain buttons at the right end of the title bar: they get their look here. */
  actions?: ReactNode
  /** Stays below the scrolling content, such as a form's button. */
  footer?: ReactNode
  /** The app's light grey unless given. */
  background?: string
  /** White on the app's blue. */
  blueBar?: boolean
  /** The content scrolls by itself, as lists with pull-to-refresh do. */
  ownScroll?: boolean
  children: ReactNode
}

/** A page with its title bar and its scrolling content. */
export function PageFrame({
  title,
  onBack,
  actions,
  footer,
  background,
  blueBar,
  ownScroll,
  children,
}: PageFrameProps) {
  const heading = useRef<HTMLHeadingElement>(null)
  useLayoutEffect(() => takeFocus(heading.current!), [])
  useStatusBarColour(blueBar ? BLUE_BAR : '#ffffff')
  return (
    <div className={styles.frame} style={{ background }}>
      <header className={styles.bar} data-blue={blueBar}>
        {onBack && (
          <button type="button" className={styles.back} aria-label="返回" onClick={onBack}>
            <ChevronLeft size="0.48rem" />
          </button>
        )}
        <h1 className={styles.title} ref={heading} tabIndex={-1}>
          {title}
        </h1>
        <div className={styles.actions}>{actions}</div>
      </header>
      <main className={ownScroll ? styles.fixed : styles.content}>{children}</main>
      {footer && <footer className={styles.footer}>{footer}</footer>}
    </div>
  )
}
