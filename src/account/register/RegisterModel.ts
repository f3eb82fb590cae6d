import { openPage } from '../../navigation/navigator'
import { writeStoredBool, writeStoredString } from '../../platform/stored'
import { isLoggedIn } from '../../session/session'
import { Form, unchecked } from '../../ui/forms/Form'
import { showToast } from '../../ui/overlays/toast'
import { ScanPage } from '../../user/pages'
import { AccountViewModel } from '../AccountViewModel'
import { openHome } from '../completeLogin'
import { checks } from '../form/checks'
import type { NewAccount } from '../pages'
import { requestRegisterSmsCode, requestRegistration, requestSmsCode } from '../requests'
import { SmsCodeFlow } from '../SmsCodeFlow'
import { bindPhone } from './bindPhone'
import { scannedRegisterCode } from './scannedRegisterCode'

/** Makes an account, or binds a phone to the WeChat account that the page was opened with. */
export class RegisterModel extends AccountViewModel<{ unionid: string }, NewAccount> {
  agreed = false
  readonly binding = this.args.unionid !== ''
  readonly form = new Form({
    phone: checks.phone,
    code: checks.code,
    password: checks.newPassword,
    confirmation: checks.confirmation,
    recommendationCode: unchecked,
  })
  readonly sms = this.part(
    new SmsCodeFlow({
      phone: () => this.form.values.phone,
      request: this.binding ? requestSmsCode : requestRegisterSmsCode,
      canCheck: true,
    }),
  )

  setAgreed(agreed: boolean) {
    this.agreed = agreed
    this.notify()
  }

  async scanRecommendationCode() {
    const code = scannedRegisterCode((await openPage(ScanPage)) ?? '')
    if (code === undefined) return
    this.form.set('recommendationCode', code)
    if (!code) showToast('二维码中没有推荐码')
  }

  confirm() {
    if (!this.agreed) showToast('请点击阅读以下协议。如果您同意, 请勾选确认后再进行注册', true)
    else if (this.binding) this.bind()
    else this.register()
  }

  private bind() {
    if (!this.form.check(['phone', 'code'])) return
    this.submit(async () => {
      if (await bindPhone(this.form.values, this.args.unionid, this.signal)) openHome()
    })
  }

  private register() {
    if (!this.form.check()) return
    this.submit(async () => {
      const { phone, password } = this.form.values
      const result = await requestRegistration(this.form.values, this.signal)
      if (result.code !== 1) return showToast(result.refusal)
      writeStoredBool('newregist', true)
      // The login page finds it there, even if the app is closed before. It's never another one's than the session's.
      if (!isLoggedIn()) writeStoredString('username', phone)
      showToast('注册成功！')
      this.close({ phone, password })
    })
  }
}
