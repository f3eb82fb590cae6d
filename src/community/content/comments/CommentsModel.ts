import { apiGet, recordsOf } from '../../../api'
import { BaseModel } from '../../../ui/BaseModel'
import { ContentComment } from '../ContentComment'

/** What others say about an item, and what the user says to that. */
export class CommentsModel extends BaseModel {
  comments: readonly ContentComment[] = []

  constructor(private readonly contentId: number) {
    super()
  }

  /** All of them come at once. What is shown stays until then, and where that fails. */
  load() {
    return this.busyWhile(async () => {
      const reply = await apiGet(
        'social/pinglun',
        { cont_id: this.contentId, id: 0 },
        { signal: this.signal },
      )
      this.comments = recordsOf(reply, ContentComment)
    })
  }
}
