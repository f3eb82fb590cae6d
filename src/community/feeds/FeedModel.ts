import { apiGet, recordsOf } from '../../api'
import { CommunityContent } from '../content/CommunityContent'
import { ContentListModel } from '../content/ContentListModel'

const paths: Record<number, string> = { 2: 'social/home/excellent-list', 3: 'social/home/focus-list' }

/** What was written about a topic, or one of the feeds of the community. */
export class FeedModel extends ContentListModel {
  /** `key` is 1 for what's praised most and 2 for the newest; without a topic it's the tab of the community. */
  constructor(
    private readonly key: number,
    private readonly topicId?: number,
  ) {
    super()
  }

  protected async loadPage(page: number) {
    const { key, topicId } = this
    const path = topicId === undefined ? paths[key]! : 'social/topicdetail/contentlist'
    const fields = { page, pagecount: 20, title: null, key, id: topicId ?? null }
    const reply = await apiGet(path, topicId === undefined ? fields : { ...fields, type: key }, {
      signal: this.signal,
    })
    return recordsOf(reply, CommunityContent)
  }

  /** The user follows one of its authors now, or no longer. */
  followChanged() {
    this.refresh(this.currentPage)
  }
}
