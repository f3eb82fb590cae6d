import { apiGet, recordsOf, responseDataList } from '../../api'
import { CommunityContent } from '../content/CommunityContent'
import { ContentListModel } from '../content/ContentListModel'
import type { CommunityChangedEvent } from '../content/changes'

const PAGE_SIZE = 10

interface UserContentQuery {
  userId: number
  /** See `ContentState` and `ContentType`. */
  states: readonly number[]
  types: readonly number[]
  /** Whether it's for who wrote it. The others see only what's published. */
  isForAuthor: boolean
}

/** What somebody has written, the newest first. */
export class UserContentModel extends ContentListModel {
  constructor(private readonly query: UserContentQuery) {
    super()
  }

  /** Who looks at the page of somebody whom they block still sees what that one has written. */
  protected override takeOver(event: CommunityChangedEvent) {
    const isBlocked = 'authorId' in event.subject && event.change === 'gone'
    if (!isBlocked) super.takeOver(event)
  }

  protected async loadPage(page: number) {
    const { signal, isQuiet } = this
    const { userId, states, types, isForAuthor } = this.query
    const reply = await apiGet(
      'social/content/getcontentlist',
      {
        uid: userId,
        state: states.join(),
        type: types.join(),
        page,
        per_page: PAGE_SIZE,
        isme: isForAuthor ? 1 : 0,
      },
      { signal, isQuiet },
    )
    // An item that can't be read is left out, but it doesn't make the page the last one.
    const items = recordsOf(reply, CommunityContent)
    return { items, complete: responseDataList(reply).length < PAGE_SIZE }
  }
}
