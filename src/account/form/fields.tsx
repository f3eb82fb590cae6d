import { LockKeyhole, ShieldCheck, UserRound } from 'lucide-react'
import { type ComponentProps, type ReactNode, useId } from 'react'
import { SmsCodeButton } from '../../ui/controls/buttons'
import { LabeledInputField, ShowPasswordButton } from '../../ui/controls/LabeledInputField'
import type { Form } from '../../ui/forms/Form'
import { lookupText } from '../../ui/texts'
import { useModel } from '../../ui/useModel'
import { PersonMachineCheck } from '../PersonMachineCheck'
import type { SmsCodeFlow } from '../SmsCodeFlow'
import styles from './form.module.css'

interface NamedField<Name extends string> {
  form: Form<Name>
  name: Name
}

type FieldProps<Name extends string> = NamedField<Name> &
  Partial<Omit<ComponentProps<typeof LabeledInputField>, 'name' | 'form'>> & {
    hint: string
    /** Stands under the field while nothing is wrong with it. */
    note?: string
  }

/** A field of the form, with what is wrong with it underneath. */
export function FormField<Name extends string>({ form, name, note, ...input }: FieldProps<Name>) {
  const { values, errors } = useModel(form)
  const noteId = useId()
  const error = errors[name]
  return (
    <div>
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
          {error}
        </p>
      ) : (
        note && (
          <p id={noteId} className={styles.fieldNote}>
            {note}
          </p>
        )
      )}
    </div>
  )
}

interface PhoneFieldProps<Name extends string> extends NamedField<Name> {
  icon?: ReactNode
  readOnly?: boolean
}

/** The phone number, which is also the login name. */
export function PhoneField<Name extends string>({ icon, ...field }: PhoneFieldProps<Name>) {
  return (
    <FormField
      {...field}
      hint={lookupText('shurushoujihao')}
      leading={icon ?? <UserRound size={18} aria-hidden />}
      inputMode="tel"
      autoComplete={field.readOnly ? 'off' : 'username'}
    />
  )
}

/** Tells the browser's password manager whose new password it is where the form has no field for that. */
export function HiddenUsername({ phone }: { phone: string }) {
  return <input type="text" name="username" autoComplete="username" value={phone} readOnly hidden />
}

interface PasswordFieldProps<Name extends string> extends NamedField<Name> {
  hint: string
  note?: string
  autoComplete: 'current-password' | 'new-password'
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

/** A new password, typed twice. */
export function NewPasswordFields<Name extends string>({
  form,
  confirmationHint,
}: {
  form: Form<Name | 'password' | 'confirmation'>
  confirmationHint: string
}) {
  return (
    <>
      <PasswordField
        form={form}
        name="password"
        hint={lookupText('qingshurumima')}
        note={lookupText('mimaguize')}
        autoComplete="new-password"
      />
      <PasswordField form={form} name="confirmation" hint={confirmationHint} autoComplete="new-password" />
    </>
  )
}

/** The SMS code with the button that asks for it, and the person-machine check where one is needed. */
export function SmsCodeField<Name extends string>({
  flow,
  ...named
}: NamedField<Name> & { flow: SmsCodeFlow }) {
  const { countdown, checkShown, viewState } = useModel(flow)
  return (
    <>
      <FormField
        {...named}
        hint={lookupText('qingshuruyanzhengma')}
        leading={<ShieldCheck size={18} aria-hidden />}
        inputMode="numeric"
        autoComplete="one-time-code"
        trailing={
          <SmsCodeButton
            className={styles.codeButton}
            countdown={countdown}
            aria-busy={viewState === 'busy'}
            onClick={() => flow.send()}
          />
        }
      />
      {checkShown && <PersonMachineCheck />}
    </>
  )
}
