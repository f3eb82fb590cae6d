import { apiGet, type JsonObject, recordsOf } from '../../api'
import { CommunityContent } from '../content/CommunityContent'
import { ContentListModel } from '../content/ContentListModel'

/** What was written about a topic, or one of the feeds of the community. */
export class FeedModel extends ContentListModel {
  constructor(
    private readonly path: string,
    private readonly fields: JsonObject,
  ) {
    super()
  }

  protected async loadPage(page: number) {
    const fields = { page, pagecount: 20, title: null, ...this.fields }
    return recordsOf(await apiGet(this.path, fields, { signal: this.signal }), CommunityContent)
  }

  /** The user follows one of its authors now, or no longer. */
  followChanged() {
    this.refresh(this.currentPage)
  }
}
