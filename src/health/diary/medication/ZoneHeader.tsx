import { Pill } from 'lucide-react'
import type { ReactNode } from 'react'
import styles from './ZoneHeader.module.css'
import type { ZoneInfo } from './zones'

/** Names a zone of an action plan above its medicines. At its end there's room for a button. */
export function ZoneHeader({ info, children }: { info: ZoneInfo; children?: ReactNode }) {
  const { title, Icon, colour } = info
  return (
    <header className={styles.header}>
      <Icon size={26} color={colour} aria-hidden />
      <h3>{title}</h3>
      {children ?? <Pill className={styles.mark} size={20} aria-hidden />}
    </header>
  )
}
