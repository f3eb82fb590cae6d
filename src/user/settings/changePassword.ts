import { ForgetPasswordPage } from '../../account/pages'
import { openPage } from '../../navigation/navigator'

/** The logged-in user sets a new password, proving the account's own phone. */
export function changePassword(phone?: string) {
  return openPage(ForgetPasswordPage, { phone, canInputPhone: false, fromLogin: false, fromSetting: true })
}
