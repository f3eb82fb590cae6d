import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { lookupText } from '../../platform/texts'
import { PasswordField } from '../../ui/forms/FormField'
import { useModel } from '../../ui/useModel'
import { AccountForm } from '../form/AccountForm'
import { AgreementRow } from '../form/AgreementRow'
import { Brand } from '../form/Brand'
import { PhoneField, SmsCodeField } from '../form/fields'
import styles from '../form/form.module.css'
import { LoginModel } from './LoginModel'

function LoginPage({ model }: { model: LoginModel }) {
  const { useCodeLogin, agreed, form, viewState } = useModel(model)
  return (
    <PageFrame
      title="登录"
      background="#fff"
      onBack={model.page.isFirst ? undefined : () => model.back()}
      footer={<AgreementRow agreed={agreed} onChange={(value) => model.setAgreed(value)} />}
    >
      <div className={styles.page}>
        <Brand />
        <AccountForm button={lookupText('denglu')} busy={viewState === 'busy'} onSubmit={() => model.logIn()}>
          <PhoneField form={form} name="phone" />
          {useCodeLogin ? (
            <SmsCodeField form={form} name="code" flow={model.sms} />
          ) : (
            <PasswordField
              form={form}
              name="password"
              hint={lookupText('qingshurumima')}
              autoComplete="current-password"
            />
          )}
        </AccountForm>
        <div className={styles.links}>
          <button type="button" className={styles.link} onClick={() => model.register()}>
            {lookupText('zhucexinyonghu')}
          </button>
          <button type="button" className={styles.link} onClick={() => model.switchForm()}>
            {lookupText(useCodeLogin ? 'zhanghaomimadenglu' : 'yanzhengmadenglu')}
          </button>
          <button type="button" className={styles.link} onClick={() => model.findPassword()}>
            找回密码
          </button>
        </div>
      </div>
    </PageFrame>
  )
}

export default pageModule(LoginModel, LoginPage)
