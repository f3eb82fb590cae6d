import { endSession, logoutToLogin, openLogin } from '../../session/session'
import { Form } from '../../ui/forms/Form'
import { showToast } from '../../ui/overlays/toast'
import { maskPhone } from '../../ui/texts/phoneNumber'
import { AccountViewModel } from '../AccountViewModel'
import { checks } from '../form/checks'
import type { ForgetPasswordArgs } from '../pages'
import { requestPasswordReset, requestResetSmsCode } from '../requests'
import { SmsCodeFlow } from '../SmsCodeFlow'

export class ForgetPasswordModel extends AccountViewModel<ForgetPasswordArgs | undefined> {
  /** The phone whose password it is, where the user may not choose. */
  readonly givenPhone = this.args?.canInputPhone === false ? this.args.phone || undefined : undefined
  readonly form = new Form({
    phone: (value) => (this.givenPhone ? undefined : checks.phone(value)),
    code: checks.code,
    password: checks.newPassword,
    confirmation: checks.confirmation,
  })
  readonly sms = this.part(
    new SmsCodeFlow({
      phone: () => this.phone,
      request: requestResetSmsCode,
      canCheck: true,
    }),
  )

  override start() {
    this.form.set('phone', this.givenPhone ? maskPhone(this.givenPhone) : (this.args?.phone ?? ''))
  }

  override back() {
    const { fromLogin = true, fromSetting = false } = this.args ?? {}
    this.close()
    if (!fromLogin && !fromSetting) openLogin()
  }

  confirm() {
    if (!this.form.check()) return
    const { code, password } = this.form.values
    this.submitForGood(
      () => requestPasswordReset(this.phone, code, password),
      ({ ok, refusal }) => {
        if (!ok) return showToast(refusal)
        showToast('密码设置成功')
        if (this.args?.fromLogin === false) return logoutToLogin()
        endSession()
        this.close()
      },
    )
  }

  private get phone(): string {
    return this.givenPhone ?? this.form.values.phone
  }
}
