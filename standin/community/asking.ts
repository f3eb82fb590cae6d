import { order, type PaidQuestion } from '../care/advisers'
import { type Deed, soon } from '../otherSide'
import { spoken } from '../sentFiles'
import type { State, User } from '../state'
import { communityOf, newPost } from './posts'
import { type Asked, isAnswered, isPaid, type Question, typeOf } from './questions'

const DAY = 86_400_000

interface Draft extends Omit<Question, 'id'> {
  title: string
  text: string
  images: string
}

export function addQuestion(
  state: State,
  author: number,
  { title, text, images, ...draft }: Draft,
  created = new Date(),
): Asked {
  const question = { id: state.nextId(), ...draft }
  const tribe = draft.adviser.tribeId
  const post = newPost(state, { type: 3, author, title, text, images, created, state: 1, tribe, question })
  communityOf(state).posts.unshift(post)
  return post as Asked
}

/** The user asks. With a reward the doctor hears of it once that's paid. */
export function ask(state: State, user: User, draft: Draft): Asked {
  const post = addQuestion(state, user.id, draft)
  const { question } = post
  if (draft.reward > 0) {
    const item: PaidQuestion = { price: draft.reward, ...draft }
    question.order = order(state, user, item, () => begin(state, user, post))
  } else begin(state, user, post)
  offerActs(state, user, post)
  return post
}

/** The doctor hears of it. */
export function begin(state: State, user: User, post: Asked) {
  const { question } = post
  question.endsAt = new Date(Date.now() + 2 * DAY)
  const answer = deeds(state, user, post).reply(
    '从您的描述看，先不用太担心。请记录一周的峰流速，如果低于平时的八成，再来医院做一次肺功能检查。',
  )
  soon(state, 6, () => typeOf(question) === 1, answer)
}

function deeds(state: State, user: User, { question, title }: Asked) {
  const { doctor } = question.adviser
  const deed = (what: string, act: () => void): Deed => ({
    user,
    title: what,
    content: title,
    about: [5, 1, { question_id: question.id }],
    do: act,
  })
  const pass = () =>
    deed(`${doctor.name}医生回答了您的提问`, () => Object.assign(question.answer!, { isReviewed: true }))
  /** Nobody hears of an answer before it's reviewed. */
  const answer = (given: () => Partial<Question['answer']>): Deed => ({
    ...deed(`${doctor.name}医生的回答待审核`, () => {
      question.answer = { time: new Date(), text: '', isReviewed: false, ...given() }
      soon(state, 4, () => !isAnswered(question), pass())
    }),
    about: undefined,
  })
  return {
    pass,
    reply: (text: string) => answer(() => ({ text })),
    speak: () => answer(() => ({ voice: spoken(state, '您好，先减少一半的训练量，头晕就停下来休息。') })),
    remove: () =>
      deed('医生的回答不符合规范，已删除', () =>
        Object.assign(question.answer!, { isReviewed: true, text: '', voice: undefined }),
      ),
    /** Whatever is waited for didn't come in time. */
    miss: () =>
      deed('您的提问已过期', () => {
        const long = new Date(Date.now() - DAY)
        if (isPaid(question)) question.endsAt = long
        else question.order!.created = long
      }),
  }
}

/** Lets the consulting room play the doctor and the operators. */
export function offerActs(state: State, user: User, post: Asked) {
  const { reply, speak, pass, remove, miss } = deeds(state, user, post)
  const { question } = post
  state.cases.unshift({
    id: `question-${question.id}`,
    title: `提问 ${post.title}`,
    acts: (): Record<string, (text: string) => Deed> => {
      if (question.answer) return { ...(!question.answer.isReviewed && { 通过: pass }), 删除回答: remove }
      if (typeOf(question) === 3) return {}
      const answers = { 回答: (text: string) => reply(text || '请先做一次肺功能检查。'), 语音回答: speak }
      return { ...(isPaid(question) && answers), 超时: miss }
    },
  })
}
