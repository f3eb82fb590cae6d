import { apiGet, recordsOf } from '../../api'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { TribeQuestion } from '../content/TribeQuestion'

/** "type" of the lists of questions. */
export const QuestionType = { all: 0, waiting: 1, answered: 2, expired: 3 }

interface QuestionFilter {
  /** "0" for all tribes. */
  tribeId: string
  /** See `QuestionType`. */
  type: number
  /** Only those of the user. */
  isUser: boolean
}

export class MyQuestionListModel extends PagedListModel<TribeQuestion> {
  constructor(private readonly filter: QuestionFilter) {
    super()
  }

  protected async loadPage(page: number) {
    const { tribeId, type, isUser } = this.filter
    const query = { tribe_id: tribeId, per_page: 20, page, app_type: 1, is_user: isUser ? 1 : 0, type }
    return recordsOf(await apiGet('tribe/question/select', query, { signal: this.signal }), TribeQuestion)
  }
}
