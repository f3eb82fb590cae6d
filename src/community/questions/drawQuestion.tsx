import type { TribeQuestion } from '../content/TribeQuestion'
import { QuestionListItem, type QuestionListItemProps } from './QuestionListItem'

/** For lists that hold nothing but questions. */
const drawWith = (look?: Omit<QuestionListItemProps, 'question'>) => (question: TribeQuestion) => (
  <li key={question.id}>
    <QuestionListItem question={question} {...look} />
  </li>
)

// Always the same functions, so that the rows stay as they are.
export const drawQuestion = drawWith()
export const drawTribeQuestion = drawWith({ showVisibility: true })
/** The user knows who has asked. */
export const drawOwnQuestion = drawWith({ showVisibility: true, header: null })
