import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { readStoredString } from '../../platform/stored'
import { PasswordField } from '../../ui/forms/FormField'
import { useModel } from '../../ui/useModel'
import { AccountForm } from '../form/AccountForm'
import { HiddenUsername } from '../form/fields'
import styles from '../form/form.module.css'
import { ResetPasswordModel } from './ResetPasswordModel'

function ResetPasswordPage({ model }: { model: ResetPasswordModel }) {
  const { form, viewState } = useModel(model)
  return (
    <PageFrame title="重置密码" background="#fff" onBack={() => model.back()}>
      <div className={`${styles.page} ${styles.spaced}`}>
        <AccountForm button="重置" busy={viewState === 'busy'} onSubmit={() => model.confirm()}>
          <HiddenUsername phone={readStoredString('username')} />
          <PasswordField form={form} name="oldPassword" hint="请输入旧密码" autoComplete="current-password" />
          <PasswordField form={form} name="password" hint="请输入新密码" autoComplete="new-password" />
          <PasswordField
            form={form}
            name="confirmation"
            hint="请再次输入新密码"
            autoComplete="new-password"
          />
        </AccountForm>
      </div>
    </PageFrame>
  )
}

export default pageModule(ResetPasswordModel, ResetPasswordPage)
