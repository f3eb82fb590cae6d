import { type ApiResult, asObject } from '../../api'
import { openPage } from '../../navigation/navigator'
import { readStoredString, writeStoredBool, writeStoredString } from '../../platform/stored'
import { Form } from '../../ui/forms/Form'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import { checkRunEnvironment } from '../../user/environment'
import { AccountViewModel } from '../AccountViewModel'
import { completeLogin } from '../completeLogin'
import { checks, required } from '../form/checks'
import { BannedAccountPage, ForgetPasswordPage, RegisterPage } from '../pages'
import { requestPasswordLogin, requestSmsCode, requestSmsCodeLogin } from '../requests'
import { SmsCodeFlow } from '../SmsCodeFlow'

/** The code of a login that made the account. */
const ACCOUNT_MADE = 2

/** Login by SMS code or by password; both share the phone number. */
export class LoginModel extends AccountViewModel {
  useCodeLogin = true
  agreed = false
  readonly form = new Form({
    phone: checks.phone,
    code: checks.code,
    password: required('qingshurumima'),
  })
  readonly sms = this.part(
    new SmsCodeFlow({
      phone: () => this.form.values.phone.trim(),
      request: requestSmsCode,
      canCheck: false,
    }),
  )

  override start() {
    this.prefill()
    checkRunEnvironment('login')
  }

  switchForm() {
    this.useCodeLogin = !this.useCodeLogin
    this.notify()
  }

  setAgreed(agreed: boolean) {
    this.agreed = agreed
    this.notify()
  }

  /** With a new account there's nothing left to type. */
  async register() {
    const account = await openPage(RegisterPage, { unionid: '' })
    if (!account) return
    this.form.set('phone', account.phone)
    this.form.set('password', account.password)
    this.useCodeLogin = false
    this.notify()
  }

  async findPassword() {
    await openPage(ForgetPasswordPage)
    this.prefill()
  }

  logIn() {
    writeStoredString('username', this.form.values.phone)
    if (!this.agreed) {
      showToast('请点击阅读以下协议。如果您同意, 请勾选确认后再进行登录', true)
    } else if (this.useCodeLogin) {
      this.logInWithCode()
    } else {
      this.logInWithPassword()
    }
  }

  private logInWithPassword() {
    if (!this.form.check(['phone', 'password'])) return
    const { phone, password } = this.form.values
    this.submit(async () => {
      const result = await requestPasswordLogin(phone.trim(), password.trim(), this.signal)
      if (result.ok) await completeLogin(tokenOf(result), this.signal)
      else if (result.code === 409) showCancellingDialog()
      else showRefusal(result)
    })
  }

  private logInWithCode() {
    const phone = this.form.values.phone.trim()
    const code = this.form.values.code.trim()
    const error = checks.phone(phone) ?? checks.code(code) ?? (code.length < 4 ? '验证码错误' : undefined)
    if (error) return showToast(error)
    this.submit(async () => {
      const result = await requestSmsCodeLogin(phone, code, this.signal)
      if (result.code !== 1 && result.code !== ACCOUNT_MADE) return showRefusal(result)
      if (result.code === ACCOUNT_MADE) writeStoredBool('newregist', true)
      await completeLogin(tokenOf(result), this.signal)
    })
  }

  private prefill() {
    const phone = readStoredString('username')
    if (phone) this.form.set('phone', phone)
  }
}

const tokenOf = (result: ApiResult) => asObject(result.data)?.token

function showRefusal({ code, refusal }: ApiResult) {
  if (code === 408) openPage(BannedAccountPage)
  else showToast(refusal)
}

function showCancellingDialog() {
  showAppDialog({
    message: '该账号正在注销，暂时无法登陆',
    buttonMode: 1,
    confirmText: '使用其他账号登录',
    singleButtonWidth: '3.6rem',
  })
}
