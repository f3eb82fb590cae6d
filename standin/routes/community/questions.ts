/*
 * Takes questions to the doctors who lead tribes, and lists and shows them. A new question is
 * handed to ask, then its author gets beans and the task is counted. Reading goes through maySee
 * wherever the question may be somebody else's, and questionRecord builds the reply for the user
 * who asks.
 */
import type { Api } from '../../api'
import { changeBeans } from '../../beans'
import { adviserBy, tribeBy } from '../../care/advisers'
import { ask } from '../../community/asking'
import { maySee, questionRecord, questionsOf, typeOf } from '../../community/questions'
import { addSampleQuestions } from '../../community/sampleQuestions'
import { text, wholeNumber } from '../../fields'
import { taskDone } from '../../points/tasks'
import { fail, ok, paged } from '../../reply'

/** What a question earns. */
const ASKING = 2

/** Questions to the doctors who lead tribes. */
export function questionRoutes({ get, post, open, state }: Api): void {
  // Runs once while the routes are set up, so the samples are there before the first request.
  addSampleQuestions(state)

  // Rewards that hold several amounts are meant for something else.
  open.get('tribe/question/rewardlist', () =>
    ok({ data: ['0', '5', '9.9', '20', '50', '5,10'].map((value, at) => ({ id: at + 1, value })) }),
  )

  post('tribe/question/add', ({ data, user }) => {
    const adviser = adviserBy(state, data.doctor_id)
    // The doctor must lead the very tribe that is named. When neither is known both are undefined
    // and would match, hence the first check.
    if (!adviser || adviser !== tribeBy(state, data.tribe_id)) return fail('部落不存在')
    // Of the values for visible only 1 makes the question private, and anonymous has to be the
    // boolean true.
    const { question } = ask(state, user, {
      adviser,
      title: text(data.title),
      text: text(data.introtext),
      images: text(data.img),
      age: wholeNumber(data.age),
      sex: wholeNumber(data.sex),
      isPrivate: wholeNumber(data.visible) === 1,
      isAnonymous: data.anonymous === true,
      reward: Number(data.reward),
    })
    changeBeans(user, ASKING, '提问')
    const earned = { jifen: ASKING, ...taskDone(user, '部落提问') }
    return ok({ id: question.id, order_no: question.order?.orderNo ?? '', ...earned }, '保存成功')
  })

  // Tribe 0 stands for all of them, type 0 for every state.
  get('tribe/question/select', ({ data, user }) => {
    const [tribe, type] = [wholeNumber(data.tribe_id), wholeNumber(data.type)]
    const isOwn = ['1', 'true'].includes(text(data.is_user))
    // The user's own questions are listed without asking maySee; the conditions on tribe and type
    // hold in both cases.
    const found = questionsOf(state).filter(
      (one) =>
        (!tribe || one.tribe === tribe) &&
        (!type || typeOf(one.question) === type) &&
        (isOwn ? one.author === user.id : maySee(one, user.id)),
    )
    return paged(
      found.map((one) => questionRecord(state, one, user)),
      data,
    )
  })

  get('tribe/question/info', ({ data, user }) => {
    const found = questionsOf(state).find(({ question }) => question.id === Number(data.id))
    if (!found) return fail('该提问已被删除')
    // A question that exists but may not be seen is refused with another message than a deleted
    // one.
    return maySee(found, user.id) ? ok(questionRecord(state, found, user)) : fail('该提问仅提问者可见')
  })
}
