/*
 * Lets a user join a talk, page back through its messages, write into it and rate what was said.
 * Joining finds or opens a talk, and later requests name its session or one of its messages.
 * Writing, rating and revoking go ahead only when the talk belongs to the user who asks. What is
 * sent is shaped by contentOf before userSays takes it, while rating and revoking go through
 * change, which writes into the content of a message that already exists.
 */
import type { Api } from '../../api'
import { adviceOf, adviserBy } from '../../care/advisers'
import {
  isTalkType,
  MessageType,
  messageBy,
  messageRecord,
  openTalk,
  readHistory,
  reportCard,
  sessionRecord,
  talkBy,
  talksOf,
  userSays,
} from '../../care/talks'
import { type Fields, text, wholeNumber } from '../../fields'
import { DRAW_COST } from '../../points/draws'
import { fail, ok } from '../../reply'
import type { User } from '../../state'

/**
 * How many messages one reply of messagelist holds; last_page is counted in the same unit.
 */
const PAGE = 20

/** Talks with customer service and advisers: joined, read and written through requests. */
export function talkRoutes(api: Api): void {
  const { state } = api

  api.get('csa/csaapp/join', ({ data, user }) => {
    const type = wholeNumber(data.session_type)
    if (!isTalkType(type)) return fail('会话类型错误')
    // openTalk runs only when this user has no talk of this type, so a repeated join leads back to
    // the first one found.
    const joined = talksOf(state).find((talk) => talk.user === user && talk.type === type)
    return ok({ session: sessionRecord(joined ?? openTalk(state, user, type)) })
  })

  api.get('csa/csaapp/messagelist', ({ data, user }) => {
    // When the id comes out as 0 or NaN, Infinity takes its place and no message is held back.
    const before = wholeNumber(data.message_id) || Number.POSITIVE_INFINITY
    // filter makes a new array, so reverse turns that copy around and not the history it came
    // from.
    const earlier = readHistory(state, user, wholeNumber(data.session_type), wholeNumber(data.to_id))
      .filter(({ id }) => id < before)
      .reverse()
    // Counted over what lies before message_id: 45 messages give ceil(45 / 20) = 3 and none still
    // gives 1. Going further back takes a smaller message_id rather than a page number, which is
    // why current_page stays 1.
    const last_page = Math.max(1, Math.ceil(earlier.length / PAGE))
    return ok({
      list: {
        data: earlier.slice(0, PAGE).map(messageRecord),
        current_page: 1,
        last_page,
        total: earlier.length,
      },
    })
  })

  api.post('csa/csaapp/message', ({ data, user }) => {
    const talk = talkBy(state, data.session_id)
    // An unknown session leaves talk undefined, so it gets the same answer as somebody else's
    // talk.
    if (talk?.user !== user) return fail('会话不存在')
    if (!talk.isOpen()) return fail('服务已结束，无法发送消息', -2)
    // Only text has to hold more than blanks; the other types go through without this check.
    if (data.message_type === MessageType.text && !text(data.content).trim()) return fail('消息不能为空')
    return ok({ message: messageRecord(userSays(state, talk, contentOf(user, data))) })
  })

  /** What the app shows of what was sent. */
  function contentOf(user: User, { message_type, content, duration }: Fields): Fields {
    const subject = text(content)
    switch (message_type) {
      case MessageType.voice:
        return { message_type, content, duration }
      case MessageType.report:
        return { message_type, content, ...reportCard(state, user, subject) }
      case MessageType.order:
        return { message_type, content, order_no: subject }
      case MessageType.product:
        return { message_type, content, good_id: subject }
      case MessageType.complaint: {
        // Without a matching bill the card is still built, with an undefined nickname. The number
        // is padded to eight digits, so subject 57 becomes TS00000057.
        const bill = adviceOf(state).bills.find(({ id }) => id === wholeNumber(subject))
        const doctor = { nickname: bill?.adviser.doctor.name }
        return {
          message_type,
          content,
          service_id: subject,
          service_no: `TS${subject.padStart(8, '0')}`,
          doctor,
        }
      }
      // The sentence is fixed, whatever content came with the request.
      case MessageType.urge:
        return { message_type, content: '已提醒顾问尽快回复' }
      default:
        return { message_type, content }
    }
  }

  // A service was useful or not; an adviser gets stars, which others read.
  api.post('csa/csaapp/evaluate', ({ data, user }) => {
    // Only a missing score takes this path; a score of 0 still counts as stars.
    if (data.score === undefined) return change(user, data, { appraise: data.appraise })
    const score = wholeNumber(data.score)
    const doctor = messageBy(state, data.message_id)?.talk.doctor
    const reply = change(user, data, { is_pinglun: 1, score })
    // change has checked by now that the message is the user's own, so a refused request leaves no
    // review behind.
    if (reply.code !== 1) return reply
    const { avatar, nickname } = user.profile
    adviserBy(state, doctor?.userId)?.reviews.unshift({
      user: wholeNumber(data.is_anonymous) ? { avatar: null, nickname: '匿名用户' } : { avatar, nickname },
      score,
      time: new Date(),
      content: text(data.content),
      tags: text(data.tag_id).split(',').map(Number),
    })
    return ok(undefined, '评价成功')
  })
  api.post('csa/csaapp/revoke', ({ data, user }) => change(user, data, { is_button: 0 }))

  // Changes the content object in place and leaves fields that aren't named in changes as they
  // were.
  function change(user: User, { message_id }: Fields, changes: Fields) {
    const message = messageBy(state, message_id)
    if (message?.talk.user !== user) return fail('消息不存在')
    Object.assign(message.content, changes)
    return ok()
  }

  api.get('appcommon/getsetting', ({ data }) => {
    const value = settings[text(data.biaoshi)]
    return value ? ok({ value }) : fail('没有此设置')
  })
}

/**
 * Read only when a request arrives, so it can stand below the function that uses it.
 */
const settings: Record<string, unknown> = {
  lucky_draw_minu_integral: String(DRAW_COST),
  official_customer_wechat: { qr_code: 'images/qr/service.png', wechat: 'ombrix-service' },
}
