import { GuardedPageModel } from '../../navigation/GuardedPageModel'
import { showToast } from '../../ui/overlays/toast'
import { type AccountRecord, wishedNickname } from '../settings/AccountRecord'
import { saveProfile } from '../settings/saveProfile'
import { introductionHint } from './introductionHint'

export class PersonalIntroModel extends GuardedPageModel<{ record: AccountRecord }, string> {
  text = this.args.record.introduce

  override start() {
    super.start()
    this.keepTexts(
      'introduction',
      () => ({ text: this.text }),
      ({ text = '' }) => this.write(text),
    )
  }

  override get isBegun(): boolean {
    return this.text !== this.args.record.introduce
  }

  get hint(): string {
    return introductionHint(this.text)
  }

  write(text: string) {
    this.text = text
    this.notify()
  }

  async save() {
    if (this.hint) return showToast('内容少于10字')
    const { record } = this.args
    const { id, avatar } = record
    const { text } = this
    const reply = await this.sendOnce(
      { uid: id, nickname: wishedNickname(record) || null, avatar, introduce: text },
      saveProfile,
      // Who left meanwhile would find the earlier text when they come back.
      { allowBack: false },
    )
    if (!reply.ok) return showToast(reply.refusal)
    showToast('保存成功')
    this.close(text)
  }
}
