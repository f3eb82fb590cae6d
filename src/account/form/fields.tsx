import { ShieldCheck, UserRound } from 'lucide-react'
import type { ReactNode } from 'react'
import { lookupText } from '../../platform/texts'
import { SmsCodeButton } from '../../ui/controls/buttons'
import type { Form, NamedField } from '../../ui/forms/Form'
import { FormField, PasswordField } from '../../ui/forms/FormField'
import { useModel } from '../../ui/useModel'
import { PersonMachineCheck } from '../PersonMachineCheck'
import type { SmsCodeFlow } from '../SmsCodeFlow'
import styles from './form.module.css'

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
