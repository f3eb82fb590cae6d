import type { ReactNode } from 'react'
import { Avatar } from '../ui/controls/Avatar'
import styles from './Opinion.module.css'

interface OpinionProps {
  /** Who said it. */
  name?: string
  avatar?: string
  /** Loads the small variant of the picture. */
  small?: boolean
  content?: string
  /** Stands below the name: when it was said, and how content they were. */
  children: ReactNode
}

/** What a user said of a doctor or an adviser. */
export function Opinion({ name, avatar, small, content, children }: OpinionProps) {
  return (
    <article className={styles.opinion}>
      <Avatar picture={avatar} small={small} size="40px" />
      <div className={styles.author}>
        <h3>{name}</h3>
        {children}
      </div>
      {content && <p className={styles.content}>{content}</p>}
    </article>
  )
}
