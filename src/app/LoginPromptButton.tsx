import { AppButton } from '../ui/controls/buttons'
import { redirectToLogin } from './session'

/** Stands where something would be that only logged-in users have. */
export function LoginPromptButton() {
  return (
    <AppButton style={{ width: 'auto', paddingInline: '0.48rem' }} onClick={redirectToLogin}>
      去登录
    </AppButton>
  )
}
