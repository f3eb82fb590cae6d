import type { ReactNode } from 'react'
import { hideKeyboard } from '../../platform/hideKeyboard'
import { AppButton } from '../../ui/controls/buttons'
import { LoadingSpinner } from '../../ui/controls/LoadingSpinner'
import styles from './form.module.css'

interface AccountFormProps {
  onSubmit: () => void
  /** The label of its one button, which the keyboard's enter key presses too. */
  button: string
  busy: boolean
  children?: ReactNode
}

export function AccountForm({ onSubmit, button, busy, children }: AccountFormProps) {
  return (
    <form
      noValidate
      className={styles.form}
      onSubmit={(event) => {
        event.preventDefault()
        hideKeyboard()
        onSubmit()
      }}
    >
      {children}
      <div className={styles.submit}>
        {busy ? (
          <LoadingSpinner size={40} />
        ) : (
          <AppButton type="submit" shadow>
            {button}
          </AppButton>
        )}
      </div>
    </form>
  )
}
