import { apiPost } from '../../api'
import { PageModel } from '../../navigation/Page'
import { userCenter } from '../../session/UserCenterModel'
import { Form, unchecked } from '../../ui/forms/Form'
import { showToast } from '../../ui/overlays/toast'
import type { AccountRecord, LegalName } from '../settings/AccountRecord'
import { realNameProblem } from './realNameProblem'

export class RealNameAuthModel extends PageModel<{ record: AccountRecord }, LegalName> {
  /** Then there's nothing more to change. */
  readonly isRegistered = this.args.record.renzheng === 1
  readonly form = this.part(new Form({ name: unchecked, idNumber: unchecked }))

  async submit() {
    const { name, idNumber } = this.form.values
    const problem = realNameProblem(name, idNumber)
    if (problem) return showToast(problem)
    const reply = await this.sendOnce({ id: null, name, idNum: idNumber }, register, {
      text: '认证中...',
      // Who left meanwhile would find that they have no legal name yet, and enter it again.
      allowBack: false,
    })
    if (!reply.ok) return showToast(reply.errorMsg || '认证失败')
    showToast('认证成功')
    this.close({ renzheng: 1, name, idNum: idNumber })
  }
}

async function register(person: { id: null; name: string; idNum: string }) {
  const reply = await apiPost('user/usera-auth/userauth', person)
  if (reply.ok) userCenter.refreshUserInfo()
  return reply
}
