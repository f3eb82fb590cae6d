import { HomePage } from '../navigation/appPages'
import { keepLink } from '../navigation/followedLink'
import { openPage } from '../navigation/navigator'
import { beginUserSession } from '../session/session'
import { showToast } from '../ui/overlays/toast'
import { FirstSettingPage } from './pages'

/** The app begins anew for whoever is logged in now. What they were writing when their session ended is still there. */
export function openHome() {
  keepLink()
  openPage(HomePage, { tab: 0 }, { clearStack: true, keepsBegun: true })
}

/**
 * Makes a session of the token that a login answered, and leads the user on. Without their record it throws, and also
 * when they have left the page that `signal` belongs to.
 */
export async function completeLogin(token: unknown, signal: AbortSignal) {
  const user = await beginUserSession(String(token ?? ''), signal)
  showToast('登录成功!')
  if (user.nickname) openHome()
  else openPage(FirstSettingPage)
}
