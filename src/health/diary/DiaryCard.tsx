import type { ReactNode } from 'react'
import styles from './DiaryCard.module.css'

interface DiaryCardProps {
  title: string
  /** Whether the day has something of the kind; left out where nothing is recorded. */
  recorded?: boolean
  /** Stands beside the title. */
  beside?: ReactNode
  children?: ReactNode
}

/** What all cards of the diary have in common. */
export function DiaryCard({ title, recorded, beside, children }: DiaryCardProps) {
  return (
    <section className={styles.card} aria-label={title}>
      <header className={styles.header}>
        <h2>{title}</h2>
        {recorded !== undefined && (
          <span className={styles.state} data-recorded={recorded}>
            {recorded ? '已记录' : '未记录'}
          </span>
        )}
        {beside}
      </header>
      {children}
    </section>
  )
}
