import { apiGet, recordsOf } from '../../api'
import { CommunityContent } from '../content/CommunityContent'
import { ContentListModel } from '../content/ContentListModel'

interface TribeContentQuery {
  tribeId: number
  /** Kinds of items, joined by commas. */
  type: string
  page?: number
  title?: string
  count?: number
}

/** What was written in a tribe. A failure is thrown. */
export async function fetchTribeContents(
  { tribeId, type, page = 1, title = '', count = 20 }: TribeContentQuery,
  signal: AbortSignal,
): Promise<CommunityContent[]> {
  const query = { tribe_id: tribeId, page, state: 1, type, title, per_page: count }
  const contents = recordsOf(await apiGet('tribe/content/list', query, { signal }), CommunityContent)
  return contents.map(({ activity, ...content }) => ({
    ...content,
    activity: activity && { ...activity, showActivityTag: true },
  }))
}

export class TribeContentListModel extends ContentListModel {
  constructor(
    private readonly tribeId: number,
    private readonly type: string,
    private readonly count?: number,
  ) {
    super()
  }

  protected loadPage(page: number) {
    return fetchTribeContents(
      { tribeId: this.tribeId, type: this.type, page, count: this.count },
      this.signal,
    )
  }
}
