import { ChevronRight } from 'lucide-react'
import type { ReactNode } from 'react'
import { phrases } from '../phrases'
import styles from './SettingsRow.module.css'

/** The card around rows that belong together. */
export function SettingsGroup({ children }: { children: ReactNode }) {
  return <div className={styles.group}>{children}</div>
}

interface SettingsRowProps {
  title: ReactNode
  /** The row's value as text, with an arrow behind it. */
  text?: ReactNode
  /** Takes the place of text and arrow: a picture, a switch. */
  trailing?: ReactNode
  /** Without it the row is no button, so that a switch in it can be one. */
  onClick?: () => void
  divider?: boolean
  hideArrow?: boolean
}

export function SettingsRow({ title, text, trailing, onClick, divider, hideArrow }: SettingsRowProps) {
  const content = (
    <>
      <span className={styles.title}>{phrases(title)}</span>
      <span className={styles.trailing}>
        {trailing ?? (
          <>
            {text}
            {!hideArrow && <ChevronRight className={styles.arrow} size={18} aria-hidden />}
          </>
        )}
      </span>
    </>
  )
  const look = { className: styles.row, 'data-divider': divider }
  if (!onClick) return <div {...look}>{content}</div>
  return (
    <button type="button" {...look} onClick={onClick}>
      {content}
    </button>
  )
}
