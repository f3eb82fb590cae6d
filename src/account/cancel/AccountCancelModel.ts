import { asObject } from '../../api'
import { HelpArticlePage } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { logoutToLogin } from '../../session/session'
import { Form } from '../../ui/forms/Form'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { maskAccount } from '../../ui/texts/phoneNumber'
import { AccountViewModel } from '../AccountViewModel'
import { applyAccountCancellation, fetchCancellationNotice } from '../requests'
import { acceptsCancellation } from './acceptsCancellation'

/** Applies for the end of the account. The back end carries it out some days later. */
export class AccountCancelModel extends AccountViewModel<{ account: string }> {
  agreed = false
  /** The account with its middle digits hidden. */
  readonly account = maskAccount(this.args.account)
  readonly form = new Form({
    contact(value) {
      if (value === '') return '请输入联系方式'
      return /1\d{10}/.test(value) ? undefined : '手机号码不正确'
    },
  })

  setAgreed(agreed: boolean) {
    this.agreed = agreed
    this.notify()
  }

  async openNotice() {
    const { data } = await whileLoading(fetchCancellationNotice)
    openPage(HelpArticlePage, { title: '注销协议须知', id: Number(asObject(data)?.id) || undefined })
  }

  async confirm() {
    if (this.viewState === 'busy' || !this.form.check()) return
    if (!this.agreed) return showToast('请阅读并同意Ombrix注销须知')
    if (await acceptsCancellation(this.account)) this.apply()
  }

  private apply() {
    this.submitForGood(
      () => applyAccountCancellation(this.form.values.contact),
      ({ ok }) => (ok ? logoutToLogin() : showToast('操作失败，请稍后重试')),
    )
  }
}
