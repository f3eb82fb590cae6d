import { ApiResult, apiPost, asObject, isOfTry, LOCAL_FAILURE, type LostTry, SureSender } from '../../api'
import { showEarnedPoints } from '../../ui/overlays/earnedPoints'
import { fetchQuestions, QuestionType } from './MyQuestionListModel'
import { type QuestionForm, questionBody } from './QuestionForm'
import { QuestionState, questionState } from './questionState'

/** A question that has reached the back end. */
interface Asked {
  /** Of the order to pay; an empty text where it isn't known, or where there's none. */
  orderNo: string
  /** It came with an earlier try, when the user had other wishes about who may see it. */
  isOutdated: boolean
}

export class QuestionSender extends SureSender<QuestionForm> {
  constructor() {
    super(findAsked)
  }

  async postQuestion(form: QuestionForm): Promise<Asked> {
    const reply = await this.send(form, post)
    const { order_no, isOutdated } = asObject(reply.orThrow('操作失败')) ?? {}
    return { orderNo: String(order_no ?? ''), isOutdated: isOutdated === true }
  }
}

async function post(form: QuestionForm): Promise<ApiResult> {
  const since = Date.now()
  const reply = await apiPost('tribe/question/add', questionBody(form))
  showEarnedPoints(reply, '提问完成', 2)
  if (reply.code !== LOCAL_FAILURE) return reply
  // There isn't much time to pay it.
  const asked = await findAsked({ sent: form, since }, form).catch(() => undefined)
  return asked ?? reply
}

/** Answers as the back end does about a new question. */
async function findAsked(lost: LostTry<QuestionForm>, next: QuestionForm): Promise<ApiResult | undefined> {
  const { tribeId, title, text } = next
  const questions = await fetchQuestions({
    tribeId: String(tribeId),
    type: QuestionType.waiting,
    isUser: true,
  })
  const asked = questions.find((question) => {
    const { content, create_time, reward = 0 } = question
    const isSame = content?.title === title && content.fulltext === text
    // With another reward nobody sees it before that's paid.
    if (!isSame || (reward !== 0 && reward !== next.reward)) return false
    // It may have expired meanwhile, and be asked again for that.
    return isOfTry(lost, create_time) && openStates.includes(questionState(question, 'list'))
  })
  if (!asked) return undefined
  const isOutdated = choices.some((choice) => lost.sent[choice] !== next[choice])
  return new ApiResult({ data: { order_no: asked.order_no, isOutdated } })
}

/** They can't be changed any more once it's there. */
const choices = ['anonymous', 'visible', 'reward'] as const

const openStates = [QuestionState.unpaid, QuestionState.waiting]
