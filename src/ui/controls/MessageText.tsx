import type { CSSProperties } from 'react'
import styles from './small.module.css'

/** What someone wrote, with their line breaks, and an end to it where it would go on for pages. */
export function MessageText({ text, style }: { text: string; style?: CSSProperties }) {
  return (
    <p className={styles.message} style={style}>
      {text}
    </p>
  )
}
