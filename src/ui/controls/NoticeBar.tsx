import type { ReactNode } from 'react'
import styles from './small.module.css'

/** What to know before filling in a page, right below its title bar. */
export function NoticeBar({ children }: { children: ReactNode }) {
  return <p className={styles.notice}>{children}</p>
}
