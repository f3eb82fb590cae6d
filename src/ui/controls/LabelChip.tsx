import type { CSSProperties, ReactNode } from 'react'
import styles from './small.module.css'

interface LabelChipProps {
  title: ReactNode
  subtitle?: ReactNode
  onClick?: () => void
  style?: CSSProperties
}

export function LabelChip({ title, subtitle, onClick, style }: LabelChipProps) {
  const content = (
    <>
      <span>{title}</span>
      {subtitle !== undefined && <span>{subtitle}</span>}
    </>
  )
  if (!onClick)
    return (
      <span className={styles.chip} style={style}>
        {content}
      </span>
    )
  return (
    <button
      type="button"
      className={styles.chip}
      style={{ minHeight: 'var(--touch)', justifyContent: 'center', ...style }}
      onClick={onClick}
    >
      {content}
    </button>
  )
}
