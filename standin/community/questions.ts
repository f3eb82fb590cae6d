import {
  type Adviser,
  order,
  type PaidQuestion,
  payableUntil,
  type ServiceOrderEntry,
  timeText,
} from '../care/advisers'
import type { Fields } from '../fields'
import { type Deed, soon } from '../otherSide'
import { spoken } from '../sentFiles'
import type { State, User } from '../state'
import { authorRecord, communityOf, newPost, type Post, postRecord } from './posts'

/** What somebody asked a tribe's doctor. An item of the community presents it. */
export interface Question {
  id: number
  adviser: Adviser
  age: number
  /** 1 a man, 2 a woman. */
  sex: number
  /** Only the asker may read the answer. */
  isPrivate: boolean
  isAnonymous: boolean
  reward: number
  /** Of one with a reward. */
  order?: ServiceOrderEntry
  /** Until when the doctor answers. */
  endsAt?: Date
  answer?: {
    time: Date
    text: string
    voice?: { address: string; seconds: number }
    isReviewed: boolean
    /** The asker has seen that it's there. */
    isKnown?: boolean
  }
}

interface Asked extends Post {
  question: Question
}

const DAY = 86_400_000

export const questionsOf = (state: State): Asked[] =>
  communityOf(state).posts.filter((post): post is Asked => post.question !== undefined)

/** Others see what is published, and of questions those that are answered, unless that was meant for the asker alone. */
export const maySee = ({ author, state, question }: Post, viewer: number) =>
  author === viewer || (state === 1 && (!question || (!question.isPrivate && isAnswered(question))))

export const isAnswered = ({ answer }: Question) => answer?.isReviewed === true

const isPaid = ({ order: paid }: Question) => !paid || paid.state === 1 || paid.state === 4

/** "type" of the lists: 1 waits for money or an answer, 2 has one, 3 it's too late for. */
export function typeOf(question: Question): 1 | 2 | 3 {
  if (question.answer) return 2
  const deadline = isPaid(question) ? question.endsAt?.getTime() : payTime(question)
  return deadline !== undefined && deadline < Date.now() ? 3 : 1
}

/** Until when it can be paid. One that was cancelled never can. */
function payTime({ order: ordered }: Question): number | undefined {
  if (!ordered) return undefined
  return ordered.state === 7 ? ordered.created.getTime() : payableUntil(ordered)
}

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

function begin(state: State, user: User, post: Asked) {
  const { question } = post
  question.endsAt = new Date(Date.now() + 2 * DAY)
  const answer = deeds(state, user, post).reply(
    '从您的描述看，先不用太担心。请记录一周的峰流速，如果低于平时的八成，再来医院做一次肺功能检查。',
  )
  soon(state, 6, () => typeOf(question) === 1, answer)
}

function deeds(state: State, user: User, { question, title }: Asked) {
  const { doctor } = question.adviser
  const deed = (content: string, act: () => void): Deed => ({
    user,
    title: `${doctor.name}医生`,
    content,
    about: { type: 151, question_id: question.id },
    do: act,
  })
  const pass = () => deed('的回答已通过审核', () => Object.assign(question.answer!, { isReviewed: true }))
  const answer = (given: Partial<Question['answer']>) => {
    question.answer = { time: new Date(), text: '', isReviewed: false, ...given }
    soon(state, 4, () => !isAnswered(question), pass())
  }
  return {
    pass,
    reply: (text: string) => deed(`回答了您的提问：${title}`, () => answer({ text })),
    speak: () =>
      deed(`语音回答了您的提问：${title}`, () =>
        answer({ voice: spoken(state, '您好，先减少一半的训练量，头晕就停下来休息。') }),
      ),
    remove: () =>
      deed('的回答存在违规，已删除', () =>
        Object.assign(question.answer!, { isReviewed: true, text: '', voice: undefined }),
      ),
    /** Whatever is waited for didn't come in time. */
    miss: () =>
      deed('提问已过期', () => {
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

/** `order_state` of a question by the state of its order. */
const orderStates: Record<number, number> = { 0: 0, 1: 1, 4: 1, 5: 5, 7: 5 }

export function questionRecord(state: State, post: Post, viewer: Pick<User, 'id'>): Fields {
  return { ...questionFields(state, post, viewer.id), content: postRecord(state, post, viewer) }
}

/** The same without the item that presents it. An answer under review is sent to nobody. */
export function questionFields(
  state: State,
  { author, id, created, question }: Post,
  viewer: number,
): Fields {
  const { adviser, answer, order: ordered, endsAt, ...asked } = question!
  const shown = answer?.isReviewed ? answer : undefined
  const until = payTime(question!)
  return {
    id: asked.id,
    user_id: author,
    doctor_id: adviser.doctor.userId,
    content_id: id,
    age: asked.age,
    sex: asked.sex,
    visible: asked.isPrivate ? 1 : 2,
    anonymous: asked.isAnonymous ? 1 : 0,
    order_no: ordered?.orderNo ?? '',
    reward: asked.reward,
    order_state: ordered ? orderStates[ordered.state] : 1,
    answer_state: shown ? 1 : 0,
    answer: shown?.text ?? null,
    answer_time: timeText(answer?.time) || null,
    audio_url: shown?.voice?.address ?? null,
    audio_time: shown?.voice?.seconds ?? null,
    create_time: timeText(created),
    update_time: timeText(answer?.time ?? created),
    end_time: timeText(endsAt) || null,
    pay_time: until ? timeText(new Date(until)) : null,
    user: authorRecord(state, author, viewer),
    doctor: authorRecord(state, adviser.doctor.userId, viewer),
  }
}
