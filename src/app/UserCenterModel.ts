import { apiGet } from '../api'
import { readStoredInt } from '../platform/stored'
import { BaseModel } from '../ui/BaseModel'
import { UserInfo } from '../user/records/UserInfo'

const ATTEMPTS = 3
const PAUSE = 5_000

export const readUserId = () => readStoredInt('USER_ID')

export const fetchUserInfo = () => apiGet('user/getuserinfo')

/** The logged-in user, as the whole app sees them. */
export class UserCenterModel extends BaseModel {
  currentUser?: UserInfo
  currentUserId = 0
  isLoggedIn = false
  private contactLoaded = false

  /** Loads the user anew. After a refusal it tries again a little later, but not for ever. */
  async refreshUserInfo(attempt = 1): Promise<void> {
    const userId = readUserId()
    if (userId === 0) return this.clear()
    const result = await fetchUserInfo()
    // The user may have logged out meanwhile.
    if (readUserId() !== userId) return
    if (result.ok) return this.setUser(UserInfo.fromJson(result.data))
    if (attempt < ATTEMPTS) this.after(PAUSE, () => this.refreshUserInfo(attempt + 1))
  }

  setUser(user: UserInfo) {
    this.currentUser = user
    this.currentUserId = Number(user.id ?? 0)
    this.isLoggedIn = true
    this.notify()
    if (this.contactLoaded) return
    this.contactLoaded = true
    // The back end prepares the user's care contact on this request; nothing reads the answer.
    apiGet('partner/prescribe/user-contact')
  }

  clear() {
    this.currentUser = undefined
    this.currentUserId = 0
    this.isLoggedIn = false
    this.contactLoaded = false
    this.notify()
  }
}

export const userCenter = new UserCenterModel()
