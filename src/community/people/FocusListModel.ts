import { apiGet, recordsOf } from '../../api'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { CommunityChangedEvent, changedFollow } from '../content/changes'
import { FollowRecord, fetchFocusList } from './FollowRecord'

/** Who follows the user, or whom they follow. It stays true, wherever in the app they follow somebody. */
export class FocusListModel extends PagedListModel<FollowRecord> {
  constructor(readonly shows: 'fans' | 'follows') {
    super()
    this.on(CommunityChangedEvent, (event) => {
      const follow = changedFollow(event)
      if (follow) this.takeOver(follow.userId, follow.isFollowed)
    })
  }

  /** The user id of who stands in a row. */
  personIn({ user_id, focus_uid }: FollowRecord): number {
    return this.shows === 'fans' ? user_id : focus_uid
  }

  protected async loadPage(page: number) {
    if (this.shows === 'follows') return { items: await fetchFocusList(this.signal), complete: true }
    const fields = { uid: null, page, pagecount: 20 }
    return recordsOf(
      await apiGet('social/focus/getbefocuslist', fields, { signal: this.signal }),
      FollowRecord,
    )
  }

  private takeOver(userId: number, isFollowed: boolean) {
    if (this.shows === 'follows' && isFollowed) this.refresh(this.currentPage)
    else
      this.changeItems((row) => {
        if (this.personIn(row) !== userId) return row
        if (this.shows === 'follows') return undefined
        return { ...row, focusUser: { ...row.focusUser, isfocus: isFollowed ? 1 : 0 } }
      })
  }
}
