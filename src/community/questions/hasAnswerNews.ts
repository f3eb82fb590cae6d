import { readUserId } from '../../api/identity'
import type { TribeQuestion } from '../content/TribeQuestion'
import { fetchQuestion } from './fetchQuestion'
import { isUnderReview, QuestionState, questionState } from './questionState'

/** Whether one of these that the user has asked is answered by now, or its answer has passed the review. */
export async function hasAnswerNews(questions: readonly TribeQuestion[], signal: AbortSignal) {
  const awaited = questions.filter((one) => one.user_id === readUserId() && isAwaited(one))
  const moved = await Promise.all(
    awaited.map(async (known) => {
      // As long as the network is missing there's no news.
      const question = await fetchQuestion(String(known.id), { signal, isQuiet: true }).catch(() => known)
      return question.answer_time !== known.answer_time || isUnderReview(question) !== isUnderReview(known)
    }),
  )
  return moved.includes(true)
}

function isAwaited(question: TribeQuestion): boolean {
  const state = questionState(question, 'list')
  return state === QuestionState.waiting || (state === QuestionState.answered && isUnderReview(question))
}
