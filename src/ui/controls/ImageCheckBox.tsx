import { Check } from 'lucide-react'
import type { CSSProperties, ReactNode } from 'react'
import styles from './ImageCheckBox.module.css'

interface ImageCheckBoxProps {
  checked: boolean
  onChange: (checked: boolean) => void
  /** What is agreed to or chosen; links in it stay links. */
  children?: ReactNode
  /** Its name for screen readers where there's no text beside it. */
  label?: string
  style?: CSSProperties
}

/** The round mark alone, on something that is tapped as a whole. */
export const CheckMark = ({ checked }: { checked: boolean }) => (
  <span className={styles.image} data-checked={checked}>
    <Check size={14} strokeWidth={3} aria-hidden />
  </span>
)

/** The round check box of agreements, carts and forms. */
export function ImageCheckBox({ checked, onChange, children, label, style }: ImageCheckBoxProps) {
  return (
    <label className={styles.box} style={style}>
      <input
        type="checkbox"
        aria-label={label}
        checked={checked}
        onChange={(event) => onChange(event.target.checked)}
      />
      <CheckMark checked={checked} />
      {children}
    </label>
  )
}
