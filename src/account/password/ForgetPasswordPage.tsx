import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { lookupText } from '../../platform/texts'
import { useModel } from '../../ui/useModel'
import { AccountForm } from '../form/AccountForm'
import { HiddenUsername, NewPasswordFields, PhoneField, SmsCodeField } from '../form/fields'
import styles from '../form/form.module.css'
import { ForgetPasswordModel } from './ForgetPasswordModel'

function ForgetPasswordPage({ model }: { model: ForgetPasswordModel }) {
  const { form, givenPhone, viewState } = useModel(model)
  return (
    <PageFrame title={lookupText('shezhixinmima')} background="#fff" onBack={() => model.back()}>
      <div className={`${styles.page} ${styles.spaced}`}>
        <AccountForm
          button={lookupText('wancheng')}
          busy={viewState === 'busy'}
          onSubmit={() => model.confirm()}
        >
          {givenPhone && <HiddenUsername phone={givenPhone} />}
          <PhoneField form={form} name="phone" readOnly={givenPhone !== undefined} />
          <SmsCodeField form={form} name="code" flow={model.sms} />
          <NewPasswordFields form={form} confirmationHint={lookupText('zaicimima')} />
        </AccountForm>
        <button type="button" className={`${styles.link} ${styles.centred}`} onClick={() => model.back()}>
          {lookupText('yiyouzhanghaoqudenglu')}
        </button>
      </div>
    </PageFrame>
  )
}

export default pageModule(ForgetPasswordModel, ForgetPasswordPage)
