import { type Adviser, payableUntil, type ServiceOrderEntry, timeText } from '../care/advisers'
import type { Fields } from '../fields'
import type { State, User } from '../state'
import { authorRecord, communityOf, type Post, postRecord } from './posts'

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

export interface Asked extends Post {
  question: Question
}

export const questionsOf = (state: State): Asked[] =>
  communityOf(state).posts.filter((post): post is Asked => post.question !== undefined)

/** Others see what is published, and of questions those that are answered, unless that was meant for the asker alone. */
export const maySee = ({ author, state, question }: Post, viewer: number) =>
  author === viewer || (state === 1 && (!question || (!question.isPrivate && isAnswered(question))))

export const isAnswered = ({ answer }: Question) => answer?.isReviewed === true

export const isPaid = ({ order: paid }: Question) => !paid || paid.state === 1 || paid.state === 4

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
