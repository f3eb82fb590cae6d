import { LoginPage } from '../../navigation/appPages'
import { openPage } from '../../navigation/navigator'
import { logout } from '../../session/session'
import { Form } from '../../ui/forms/Form'
import { showToast } from '../../ui/overlays/toast'
import { AccountViewModel } from '../AccountViewModel'
import { requestPasswordChange } from '../requests'

export class ResetPasswordModel extends AccountViewModel {
  readonly form = new Form({
    oldPassword: (value) => (value === '' ? '旧密码不能为空' : undefined),
    password: (value) => (value.trim() === '' ? '新密码不能为空' : undefined),
    confirmation(value, { password }) {
      if (value === '') return '确认密码不能为空'
      return value === password ? undefined : '两次输入密码不一致'
    },
  })

  confirm() {
    if (!this.form.check()) return
    const { oldPassword, password } = this.form.values
    this.submitForGood(
      () => requestPasswordChange(oldPassword, password),
      ({ ok, refusal }) => {
        if (!ok) return showToast(refusal)
        logout()
        openPage(LoginPage, undefined, { clearStack: true })
      },
    )
  }
}
