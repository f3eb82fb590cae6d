/*
 * Shows an on/off switch as a checkbox that holds no state of its own: a tap only reports the new
 * value through `onChange`, and the switch moves once the owner passes it back as `value`.
 */
import type { CSSProperties } from 'react'
import styles from './SmallSwitch.module.css'

interface SmallSwitchProps {
  /** What it switches, for screen readers. */
  label: string
  value: boolean
  onChange: (value: boolean) => void
  activeColor?: string
}

/**
 * An `activeColor` left out sets no `--switch-colour` on the element, so the style sheet decides.
 */
export function SmallSwitch({ label, value, onChange, activeColor }: SmallSwitchProps) {
  return (
    <span className={styles.switch} style={{ '--switch-colour': activeColor } as CSSProperties}>
      <input
        type="checkbox"
        role="switch"
        aria-checked={value}
        aria-label={label}
        checked={value}
        onChange={(event) => onChange(event.target.checked)}
      />
      <span className={styles.track} />
    </span>
  )
}
