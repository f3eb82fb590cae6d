import { type CSSProperties, useLayoutEffect, useRef, useState } from 'react'
import styles from './CollapsibleText.module.css'

interface CollapsibleTextProps {
  text: string
  lines?: number
  style?: CSSProperties
}

/** A long text cut to a few lines until the user wants to read all of it. */
export function CollapsibleText({ text, lines = 3, style }: CollapsibleTextProps) {
  const paragraph = useRef<HTMLParagraphElement>(null)
  const [expanded, setExpanded] = useState(false)
  const [long, setLong] = useState(false)

  // biome-ignore lint/correctness/useExhaustiveDependencies: another text may be shorter
  useLayoutEffect(() => {
    const element = paragraph.current
    if (!element || expanded) return
    const watcher = new ResizeObserver(() => setLong(element.scrollHeight > element.clientHeight + 1))
    watcher.observe(element)
    return () => watcher.disconnect()
  }, [text, expanded])

  const toggle = () => {
    setExpanded(!expanded)
    // Whoever has read to the end of a long one would find themselves far below it.
    if (expanded) requestAnimationFrame(() => paragraph.current?.scrollIntoView({ block: 'nearest' }))
  }
  const link = long && (
    <button type="button" className={styles.link} onClick={toggle}>
      {expanded ? '收起' : '… 展开'}
    </button>
  )
  return (
    <div className={styles.frame} style={{ ...style, '--lines': lines } as CSSProperties}>
      <p ref={paragraph} className={styles.text} data-expanded={expanded}>
        {!expanded && link}
        {text}
        {expanded && <> {link}</>}
      </p>
    </div>
  )
}
