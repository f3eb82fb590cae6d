import { apiGet, recordOf, recordsOf } from '../../api'
import { PageModel } from '../../navigation/Page'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { CommunityContent } from '../content/CommunityContent'
import { ContentActivity } from '../content/ContentActivity'
import { ContentListModel } from '../content/ContentListModel'

class Notice extends RecordViewModel<ContentActivity> {
  constructor(private readonly id: number) {
    super()
  }

  protected async loadData() {
    return recordOf(
      await apiGet('tribe/activity/info', { id: this.id }, { signal: this.signal }),
      ContentActivity,
    )
  }
}

/** What people wrote about it. */
class NoticeContents extends ContentListModel {
  constructor(private readonly id: number) {
    super()
  }

  protected async loadPage(page: number) {
    const query = { page, per_page: 20, activity_id: this.id }
    return recordsOf(
      await apiGet('tribe/activity/trivialist', query, { signal: this.signal }),
      CommunityContent,
    )
  }
}

export class NoticeDetailModel extends PageModel<{ activityId: number }> {
  readonly notice = this.part(new Notice(this.args.activityId))
  readonly contents = this.part(new NoticeContents(this.args.activityId))

  /** Also after a failure. */
  override start() {
    this.notice.load()
    this.contents.comeIntoView()
  }

  /** The notice stays as it came. */
  async refresh(): Promise<boolean> {
    const { notice, contents } = this
    const worked = await Promise.all([notice.record !== undefined || notice.refresh(), contents.refresh()])
    return worked.every(Boolean)
  }
}
