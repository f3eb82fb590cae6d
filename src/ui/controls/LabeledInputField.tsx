import type { ComponentProps, ReactNode } from 'react'
import styles from './LabeledInputField.module.css'

interface LabeledInputFieldProps extends Omit<ComponentProps<'input'>, 'onChange' | 'value' | 'placeholder'> {
  hint: string
  value: string
  onChange: (value: string) => void
  leading?: ReactNode
  trailing?: ReactNode
}

/** The boxed input of the account pages. What else an `input` takes is handed on: `type`, `autoComplete`… */
export function LabeledInputField({
  hint,
  value,
  onChange,
  leading,
  trailing,
  ...input
}: LabeledInputFieldProps) {
  return (
    <div className={styles.field}>
      {leading}
      <input
        placeholder={hint}
        aria-label={hint}
        value={value}
        onChange={(event) => onChange(event.target.value)}
        {...input}
      />
      {trailing}
    </div>
  )
}
