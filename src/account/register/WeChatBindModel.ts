import { Form } from '../../ui/forms/Form'
import { AccountViewModel } from '../AccountViewModel'
import { openHome } from '../completeLogin'
import { checks } from '../form/checks'
import { requestSmsCode } from '../requests'
import { SmsCodeFlow } from '../SmsCodeFlow'
import { bindPhone } from './bindPhone'

export class WeChatBindModel extends AccountViewModel<{ unionid: string }> {
  /** The binding made an account: the page says so before the user goes on. */
  boundViewShown = false
  readonly form = new Form({ phone: checks.phone, code: checks.code })
  readonly sms = this.part(
    new SmsCodeFlow({
      phone: () => this.form.values.phone,
      request: requestSmsCode,
      canCheck: true,
    }),
  )

  /** Once bound the user is logged in, and the login page beneath has nothing left to offer. */
  override back() {
    if (this.boundViewShown) this.enter()
    else this.close()
  }

  bind() {
    if (!this.form.check()) return
    this.submit(async () => {
      const bound = await bindPhone(this.form.values, this.args.unionid, this.signal)
      if (bound === 'known account') this.enter()
      else this.boundViewShown = bound === 'new account'
    })
  }

  enter() {
    openHome()
  }
}
