import { backEndMoment } from '../../api'
import type { TribeQuestion } from '../content/TribeQuestion'

export const QuestionState = {
  /** It has a price that can still be paid. */
  unpaid: -1,
  /** The time to pay it has passed. */
  lapsed: 0,
  waiting: 1,
  answered: 2,
  /** Nobody answered it in time. */
  missed: 3,
}

/** Where it shows: lists also tell of orders that were closed because nobody paid. */
export type QuestionPlace = 'list' | 'detail'

/** What has become of a question by now. */
export function questionState(question: TribeQuestion, place: QuestionPlace): number {
  const { order_state, reward = 0, pay_time, answer_time, end_time } = question
  const isClosed = order_state === 5 && place === 'list'
  if (reward > 0 && (order_state === 0 || isClosed) && hasPassed(pay_time)) return QuestionState.lapsed
  if (reward > 0 && order_state === 0) return QuestionState.unpaid
  if (answer_time) return QuestionState.answered
  return hasPassed(end_time) ? QuestionState.missed : QuestionState.waiting
}

/** A moment that isn't known never has. */
const hasPassed = (time?: string) => (backEndMoment(time) ?? Number.POSITIVE_INFINITY) < Date.now()

export const isUnderReview = ({ answer_state = 0 }: TribeQuestion): boolean => answer_state === 0

/** The answer was taken out again, because it broke the rules. */
export const isAnswerRemoved = (question: TribeQuestion): boolean =>
  !isUnderReview(question) && !question.answer && !question.audio_url

/** Whether "重新提问" stands there. */
export function offersToAskAgain(question: TribeQuestion, place: QuestionPlace): boolean {
  const state = questionState(question, place)
  if (state === QuestionState.answered) return isAnswerRemoved(question)
  return state === QuestionState.lapsed || state === QuestionState.missed
}
