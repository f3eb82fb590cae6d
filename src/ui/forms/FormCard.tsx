import { ChevronRight } from 'lucide-react'
import type { ComponentProps, ReactNode, Ref } from 'react'
import { hideKeyboard } from '../../platform/hideKeyboard'
import { useModel } from '../useModel'
import type { NamedField } from './Form'
import styles from './FormCard.module.css'
import { useFault } from './useFault'

interface FormCardProps {
  /** What the keyboard's enter key does, as the page's own button does. Without it the key only takes the keyboard away. */
  onSubmit?: () => void
  /** What is entered stands at the right edge, as the values of `SettingsRow`s among the rows do. */
  atEnd?: boolean
  children: ReactNode
}

/** The white card around the rows of a form: labels at the left, what the user enters beside them. */
export function FormCard({ onSubmit, atEnd, children }: FormCardProps) {
  return (
    <form
      noValidate
      className={styles.card}
      data-at-end={atEnd}
      onSubmit={(event) => {
        event.preventDefault()
        hideKeyboard()
        onSubmit?.()
      }}
    >
      {children}
      {/* Without such a button the key does nothing. */}
      <button type="submit" hidden />
    </form>
  )
}

interface RowProps<Name extends string> extends NamedField<Name> {
  label: string
}

/** A row to type in. What else an `input` takes is handed on: `placeholder`, `inputMode`… */
export function TextRow<Name extends string>({
  form,
  name,
  label,
  onChange = (text) => form.set(name, text),
  ...input
}: RowProps<Name> &
  Omit<ComponentProps<'input'>, 'form' | 'name' | 'onChange'> & { onChange?: (text: string) => void }) {
  const { values } = useModel(form)
  return (
    <FormRow label={label} {...useFault({ form, name })}>
      <input
        autoComplete="off"
        value={values[name]}
        onChange={(event) => onChange(event.target.value)}
        {...input}
      />
    </FormRow>
  )
}

/** A row whose value is picked in a sheet. `hint` stands there until it has one. */
export function PickerRow<Name extends string>({
  form,
  name,
  label,
  hint,
  onPick,
}: RowProps<Name> & { hint: string; onPick: () => void }) {
  const { values } = useModel(form)
  const shown = values[name] || hint
  return (
    <FormRow label={label} {...useFault({ form, name })}>
      <button type="button" data-empty={!values[name]} aria-label={`${label} ${shown}`} onClick={onPick}>
        {shown}
        <ChevronRight size={18} aria-hidden />
      </button>
    </FormRow>
  )
}

interface FormRowProps {
  ref?: Ref<HTMLDivElement>
  label: string
  error?: string
  /** A small button at its end. */
  beside?: ReactNode
  /** A field of any kind, or a button in place of one. */
  children: ReactNode
}

/** A row of its own kind. */
export function FormRow({ ref, label, error, beside, children }: FormRowProps) {
  return (
    <div className={styles.row} ref={ref}>
      {/* biome-ignore lint/a11y/noLabelWithoutControl: the control is among the children */}
      <label className={styles.field}>
        <span>{label}</span>
        {children}
      </label>
      {beside && <div className={styles.beside}>{beside}</div>}
      {error && (
        <p className={styles.error} role="alert">
          {error}
        </p>
      )}
    </div>
  )
}
