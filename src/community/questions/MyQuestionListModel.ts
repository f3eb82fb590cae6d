import { apiGet, recordsOf } from '../../api'
import type { RequestOptions } from '../../api/request'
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

/** A failure is thrown. */
export async function fetchQuestions(
  { tribeId, type, isUser }: QuestionFilter,
  page = 1,
  options?: RequestOptions,
) {
  const query = { tribe_id: tribeId, per_page: 20, page, app_type: 1, is_user: isUser ? 1 : 0, type }
  return recordsOf(await apiGet('tribe/question/select', query, options), TribeQuestion)
}

export class MyQuestionListModel extends PagedListModel<TribeQuestion> {
  constructor(private readonly filter: QuestionFilter) {
    super()
  }

  protected loadPage(page: number) {
    const { signal, isQuiet } = this
    return fetchQuestions(this.filter, page, { signal, isQuiet })
  }
}
