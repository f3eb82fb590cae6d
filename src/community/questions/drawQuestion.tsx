import type { TribeQuestion } from '../content/TribeQuestion'
import { QuestionListItem } from './QuestionListItem'

/** For lists that hold nothing but questions. Always the same function, so that their rows stay as they are. */
export const drawQuestion = (question: TribeQuestion) => (
  <li key={question.id}>
    <QuestionListItem question={question} />
  </li>
)

/** Also says who may read the answer. */
export const drawTribeQuestion = (question: TribeQuestion) => (
  <li key={question.id}>
    <QuestionListItem question={question} showVisibility />
  </li>
)

/** The user knows who has asked. */
export const drawOwnQuestion = (question: TribeQuestion) => (
  <li key={question.id}>
    <QuestionListItem question={question} showVisibility header={null} />
  </li>
)
