import { apiPost, asObject, LOCAL_FAILURE } from '../../api'
import { showEarnedPoints } from '../../ui/overlays/earnedPoints'
import { fetchQuestions, QuestionType } from './MyQuestionListModel'
import { type QuestionForm, questionBody } from './QuestionForm'
import { QuestionState, questionState } from './questionState'

/**
 * Sends a question, and never twice: where the answer was lost on its way, the user's questions tell whether this one has
 * arrived.
 */
export class QuestionSender {
  /** Nobody knows what has become of the last try. */
  private mayHaveArrived = false

  /** Answers the number of the order to pay; an empty text where it isn't known, or where there's none. */
  async postQuestion(form: QuestionForm): Promise<string> {
    const earlier = this.mayHaveArrived && (await findAsked(form))
    if (earlier) return earlier.order_no ?? ''
    const reply = await apiPost('tribe/question/add', questionBody(form))
    this.mayHaveArrived = reply.code === LOCAL_FAILURE
    const asked = this.mayHaveArrived && (await findAsked(form).catch(() => undefined))
    if (asked) return asked.order_no ?? ''
    const order = asObject(reply.orThrow('操作失败'))
    showEarnedPoints(reply, '提问完成', 2)
    return String(order?.order_no ?? '')
  }
}

async function findAsked({ tribeId, title, text, reward }: QuestionForm) {
  const filter = { tribeId: String(tribeId), type: QuestionType.waiting, isUser: true }
  const questions = await fetchQuestions(filter)
  return questions.find((question) => {
    const { content } = question
    const isSame = content?.title === title && content.fulltext === text && (question.reward ?? 0) === reward
    // An older one with the same text may have expired, and be asked again for that.
    return isSame && openStates.includes(questionState(question, 'list'))
  })
}

const openStates = [QuestionState.unpaid, QuestionState.waiting]
