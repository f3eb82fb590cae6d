import { apiGet, recordsOf } from '../../api'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { ContentActivity } from '../content/ContentActivity'
import { ActivityBookedEvent } from '../content/changes'

/** "type" of what a tribe does together. */
export const ActivityType = { all: 0, ahead: 1 }

export class TribeActivityListModel extends PagedListModel<ContentActivity> {
  constructor(
    private readonly tribeId: number,
    private readonly type: number,
  ) {
    super()
    this.on(ActivityBookedEvent, ({ activityId }) =>
      this.changeItems((activity) => (activity.id === activityId ? { ...activity, is_member: 1 } : activity)),
    )
  }

  protected async loadPage(page: number) {
    const isAhead = this.type === ActivityType.ahead
    const query = { tribe_id: this.tribeId, type: this.type, page: isAhead ? null : page, per_page: 20 }
    const items = recordsOf(
      await apiGet('tribe/activity/select', query, { signal: this.signal }),
      ContentActivity,
    )
    return { items, complete: isAhead || items.length < 10 }
  }
}
