/*
 * Fetches the contents that carry one tag, page by page, for a page opened with the tag's id and
 * name. TaggedContent only says how a page is loaded; the paging itself is left to
 * ContentListModel.
 */
import { apiGet, recordsOf } from '../../api'
import { PageModel } from '../../navigation/Page'
import { CommunityContent } from '../content/CommunityContent'
import { ContentListModel } from '../content/ContentListModel'

class TaggedContent extends ContentListModel {
  constructor(private readonly tagId: number) {
    super()
  }

  protected async loadPage(page: number) {
    // The signal goes along with these, so that a request can be given up.
    const fields = { tag_id: this.tagId, page, per_page: 20 }
    return recordsOf(
      await apiGet('social/home/tagsummarylist', fields, { signal: this.signal }),
      CommunityContent,
    )
  }
}

export class HotTagModel extends PageModel<{ id: number; name: string }> {
  /**
   * Field initialisers run right after the base constructor, so args must be set by then.
   */
  readonly list = this.part(new TaggedContent(this.args.id))

  override start() {
    this.list.initData()
  }
}
