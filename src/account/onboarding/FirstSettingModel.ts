import { logout } from '../../session/session'
import { userCenter } from '../../session/UserCenterModel'
import { uploadNewPicture } from '../../ui/images/uploadNewPicture'
import { showToast } from '../../ui/overlays/toast'
import { AccountViewModel } from '../AccountViewModel'
import { openHome } from '../completeLogin'
import { fetchRandomNickname, saveUserProfile } from '../requests'

/** A new user gives a picture and gets a nickname; who leaves without is logged out again. */
export class FirstSettingModel extends AccountViewModel {
  /** The picture's path on the image host. */
  avatar = ''

  override back() {
    logout()
    this.close()
  }

  async chooseAvatar() {
    this.avatar = (await uploadNewPicture('上传头像')) ?? this.avatar
    this.notify()
  }

  finish() {
    if (!this.avatar) return showToast('请选择头像')
    this.submit(async () => {
      const nickname = await fetchRandomNickname(this.signal)
      if (!nickname.ok || !nickname.data) return showToast(nickname.errorMsg || '获取昵称失败，请重试')
      const saved = await saveUserProfile(String(nickname.data), this.avatar, this.signal)
      if (!saved.ok) return showToast(saved.refusal)
      await userCenter.refreshUserInfo()
      this.signal.throwIfAborted()
      openHome()
    })
  }
}
