import { AccountCancelPage } from '../../account/pages'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { log } from '../../platform/log'
import { fetchUserInfo } from '../../session/UserCenterModel'
import { nameInputFilter } from '../../ui/forms/nameInputFilter'
import { uploadNewPicture } from '../../ui/images/uploadNewPicture'
import { showToast } from '../../ui/overlays/toast'
import { maskAccount } from '../../ui/texts/phoneNumber'
import { PersonalIntroPage, RealNameAuthPage } from '../pages'
import { AccountRecord, wishedNickname } from './AccountRecord'
import { changePassword } from './changePassword'
import { saveProfile } from './saveProfile'

/** The public face of the account: its picture and nickname, saved together. */
export class AccountSettingsModel extends PageModel<{ returnAfterSave: boolean }, boolean> {
  record!: AccountRecord
  nickname = ''
  nicknameProblem?: string

  override start() {
    this.load()
  }

  load() {
    return this.busyWhile(async () => {
      this.record = await this.fetchRecord()
      this.nickname = wishedNickname(this.record)
    })
  }

  private async fetchRecord(): Promise<AccountRecord> {
    const result = await fetchUserInfo(this.signal)
    return AccountRecord.fromJson(result.orThrow())
  }

  get isUnderReview(): boolean {
    return this.record.nickname_status === 0
  }

  get reviewLabel(): string | undefined {
    if (this.isUnderReview) return '审核中'
    return this.record.nickname_status === 1 ? undefined : '审核不通过'
  }

  /** The phone number of the account. */
  private get account(): string {
    return this.record.name === undefined ? '' : this.record.username
  }

  get maskedAccount(): string {
    return maskAccount(this.account)
  }

  setNickname(nickname: string) {
    this.nickname = nameInputFilter(nickname)
    this.nicknameProblem = undefined
    this.notify()
  }

  /** The new picture shows at once, and is the account's from the next save on. */
  async changeAvatar() {
    const avatar = await uploadNewPicture('上传头像')
    if (!avatar) return
    this.record.avatar = avatar
    this.notify()
  }

  changePassword() {
    changePassword(this.record.username)
  }

  async introduce() {
    const introduce = await openPage(PersonalIntroPage, { record: this.record })
    if (introduce !== undefined) this.record.introduce = introduce
  }

  async registerName() {
    Object.assign(this.record, await openPage(RealNameAuthPage, { record: this.record }))
    this.notify()
    if (this.record.renzheng === 1) return
    // Maybe only the answer was lost.
    try {
      const { renzheng, name, idNum } = await this.fetchRecord()
      // Nothing else: a nickname or a picture may not be saved yet.
      Object.assign(this.record, { renzheng, name, idNum })
      this.notify()
    } catch (error) {
      log('legal name not loaded', error)
    }
  }

  cancelAccount() {
    openPage(AccountCancelPage, { account: this.account })
  }

  async save() {
    this.nicknameProblem = checkNickname(this.nickname)
    this.notify()
    if (this.nicknameProblem) return
    const { id, avatar } = this.record
    const result = await this.sendOnce({ uid: id, nickname: this.nickname, avatar }, saveProfile)
    if (!result.ok) return showToast(result.refusal)
    showToast('保存成功')
    const { pageBeneath } = this.page
    this.close(true)
    if (!this.args.returnAfterSave) pageBeneath?.close(true)
  }
}

function checkNickname(nickname: string): string | undefined {
  if (!nickname) return '不能为空'
  if (nickname.length > 7) return '昵称不能超过7个字'
}
