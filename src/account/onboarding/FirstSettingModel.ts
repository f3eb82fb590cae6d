import { logout } from '../../app/session'
import { userCenter } from '../../app/UserCenterModel'
import { uploadNewAvatar } from '../../ui/images/uploadNewAvatar'
import { showToast } from '../../ui/overlays/toast'
import { AccountViewModel } from '../AccountViewModel'
import { openHome } from '../completeLogin'
import { fetchRandomNickname, saveUserProfile } from '../requests'

/** A new user gives a picture and gets a nickname; who leaves without is logged out again. */
export class FirstSettingModel extends AccountViewModel {
  /** The picture's path on the image host. */
  avatar = ''

  override back() {
    this.submit(async () => {
      await logout()
      this.close()
    })
  }

  async chooseAvatar() {
    this.avatar = (await uploadNewAvatar()) ?? this.avatar
    this.notify()
  }

  finish() {
    if (!this.avatar) return showToast('请选择头像')
    this.submit(async () => {
      const nickname = await fetchRandomNickname()
      if (!nickname.ok) return showToast(nickname.errorMsg)
      const saved = await saveUserProfile(String(nickname.data), this.avatar)
      if (!saved.ok) return showToast(saved.errorMsg)
      await userCenter.refreshUserInfo()
      openHome()
    })
  }
}
