import { LockKeyhole } from 'lucide-react'
import { type ComponentProps, useId } from 'react'
import { LabeledInputField, ShowPasswordButton } from '../controls/LabeledInputField'
import { phrases } from '../phrases'
import { useModel } from '../useModel'
import type { NamedField } from './Form'
import styles from './FormField.module.css'
import { useFault } from './useFault'

type FieldProps<Name extends string> = NamedField<Name> &
  Partial<Omit<ComponentProps<typeof LabeledInputField>, 'name' | 'form'>> & {
    hint: string
    /** Stands under the field while nothing is wrong with it. */
    note?: string
  }

/** A field of the form, with what is wrong with it underneath. */
export function FormField<Name extends string>({ form, name, note, ...input }: FieldProps<Name>) {
  const { values } = useModel(form)
  const { error, ref } = useFault({ form, name })
  const noteId = useId()
  return (
    <div ref={ref}>
      <LabeledInputField
        name={name}
        value={values[name]}
        onChange={(value) => form.set(name, value)}
        aria-invalid={error !== undefined}
        aria-describedby={(error ?? note) && noteId}
        {...input}
      />
      {error ? (
        <p id={noteId} className={styles.error} role="alert">
          {phrases(error)}
        </p>
      ) : (
        note && (
          <p id={noteId} className={styles.note}>
            {phrases(note)}
          </p>
        )
      )}
    </div>
  )
}

interface PasswordFieldProps<Name extends string> extends NamedField<Name> {
  hint: string
  note?: string
  autoComplete: 'current-password' | 'new-password' | 'off'
}

/** All passwords of a form are shown or hidden together. */
export function PasswordField<Name extends string>(field: PasswordFieldProps<Name>) {
  const { form } = field
  const { passwordsHidden } = useModel(form)
  return (
    <FormField
      {...field}
      type={passwordsHidden ? 'password' : 'text'}
      autoCapitalize="none"
      leading={<LockKeyhole size={18} aria-hidden />}
      trailing={<ShowPasswordButton hidden={passwordsHidden} onToggle={() => form.togglePasswords()} />}
    />
  )
}
