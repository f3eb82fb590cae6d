import { apiPost, recordOf } from '../../api'
import { readUserId } from '../../api/identity'
import { openPage } from '../../navigation/navigator'
import { TabsModel } from '../../navigation/TabsModel'
import { ensureLoggedIn } from '../../session/session'
import { askUser } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { AccountSettingsPage } from '../../user/pages'
import { blockAuthor, toggleFollowIfSure } from '../content/actions'
import { ContentState, ContentType } from '../content/CommunityContent'
import { CommunityChangedEvent, changedFollow } from '../content/changes'
import { UserContentModel } from './UserContentModel'
import { UserHomeRecord } from './UserHomeRecord'

/** Who somebody is. */
class Profile extends RecordViewModel<UserHomeRecord> {
  constructor(private readonly userId: number) {
    super()
    this.on(CommunityChangedEvent, (event) => {
      const follow = changedFollow(event)
      if (follow?.userId === userId) this.setFollowed(follow.isFollowed)
    })
  }

  protected async loadData() {
    const fields = { uid: String(this.userId) }
    const reply = await apiPost('social/home-page', fields, { signal: this.signal })
    return recordOf(reply, UserHomeRecord)
  }

  /** They have another fan now, or one less. */
  private setFollowed(isFollowed: boolean) {
    if (this.record) this.record = { ...this.record, isFocus: isFollowed ? 1 : 0 }
    this.notify()
    this.refresh()
  }
}

const tabs = [
  ['文章', ContentType.article],
  ['视频', ContentType.video],
] as const

/** A user's own page, as others see it and as they see it themselves. */
export class UserHomeModel extends TabsModel<{ userId: number }> {
  readonly titles = tabs.map(([title]) => title)
  readonly profile = this.part(new Profile(this.args.userId))
  readonly lists = tabs.map(([, type]) =>
    this.part(
      new UserContentModel({
        userId: this.args.userId,
        states: [ContentState.published],
        types: [type],
        isForAuthor: false,
      }),
    ),
  )

  get isOwn(): boolean {
    return this.args.userId === readUserId()
  }

  override start() {
    this.profile.load()
    this.show(this.tab)
  }

  /** What the user has done on other pages can count among the figures here. */
  override uncovered() {
    this.profile.refresh()
  }

  async refresh(): Promise<boolean> {
    const worked = await Promise.all([this.profile.refresh(), this.lists[this.tab]!.refresh()])
    return worked.every(Boolean)
  }

  toggleFollow({ nickname, isFocus }: UserHomeRecord) {
    return this.once(() => toggleFollowIfSure(this.args.userId, isFocus !== 0, nickname))
  }

  /** Their items show who wrote them. */
  async edit() {
    if (await openPage(AccountSettingsPage, { returnAfterSave: true }))
      for (const list of this.lists) list.refresh(list.currentPage)
  }

  block() {
    return this.once(async () => {
      if (!ensureLoggedIn() || !(await askUser({ title: '确定要拉黑此人吗?' }))) return
      if (await blockAuthor(this.args.userId)) showToast('成功')
    })
  }
}
