import { ScanLine } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { FieldButton } from '../../ui/controls/LabeledInputField'
import { FormField } from '../../ui/forms/FormField'
import { useModel } from '../../ui/useModel'
import { AccountForm } from '../form/AccountForm'
import { AgreementRow } from '../form/AgreementRow'
import { Brand } from '../form/Brand'
import { NewPasswordFields, PhoneField, SmsCodeField } from '../form/fields'
import styles from '../form/form.module.css'
import { RegisterModel } from './RegisterModel'

function RegisterPage({ model }: { model: RegisterModel }) {
  const { agreed, binding, form, viewState } = useModel(model)
  return (
    <PageFrame
      title={binding ? '绑 定' : '用户注册'}
      background="#fff"
      onBack={() => model.back()}
      footer={<AgreementRow agreed={agreed} onChange={(value) => model.setAgreed(value)} />}
    >
      <div className={styles.page}>
        <Brand />
        <AccountForm
          button={binding ? '绑 定' : '注 册'}
          busy={viewState === 'busy'}
          onSubmit={() => model.confirm()}
        >
          <PhoneField form={form} name="phone" />
          <SmsCodeField form={form} name="code" flow={model.sms} />
          {!binding && (
            <>
              <NewPasswordFields form={form} confirmationHint="请输入确认密码" />
              <FormField
                form={form}
                name="recommendationCode"
                hint="推荐码(可选)"
                autoComplete="off"
                trailing={
                  <FieldButton aria-label="扫描推荐码" onClick={() => model.scanRecommendationCode()}>
                    <ScanLine size={20} />
                  </FieldButton>
                }
              />
            </>
          )}
        </AccountForm>
        <button type="button" className={`${styles.link} ${styles.centred}`} onClick={() => model.close()}>
          已有账号? 去登录
        </button>
      </div>
    </PageFrame>
  )
}

export default pageModule(RegisterModel, RegisterPage)
