import { type JsonObject, parseObject } from '../../api'
import { config } from '../../platform/config'
import { MessageInfo } from './MessageInfo'
import type { TargetType } from './navigateToPageWithShareType'

export interface Subject {
  /** Whether anybody knows what such a message is about, even if this one doesn't say enough of it. */
  isKnown: boolean
  /** What it's about, as `navigateToPageWithShareType` takes it, if it opens anything. */
  target?: JsonObject
  /** The tab to show beneath it. */
  tab?: number
  /** The counter of the message centre that it was counted in. */
  counter?: number
}

/** A value for the dispatcher; nothing where the message doesn't say it, and then it opens nothing. */
type Value = (message: MessageInfo) => unknown

const id =
  (name: string): Value =>
  (message) =>
    message.integer(name) || undefined

const whole =
  (name: string, fallback: number): Value =>
  (message) =>
    message.integer(name, fallback)

const text =
  (name: string, fallback?: string): Value =>
  (message) =>
    message.text(name) || fallback

const object =
  (name: string): Value =>
  (message) =>
    message.has(name) ? message.object(name) : undefined

const always =
  (value: unknown): Value =>
  () =>
    value

interface Meaning extends Pick<Subject, 'tab' | 'counter'> {
  /** Where it leads: a "type" of the dispatcher, with the values that it takes. */
  type: TargetType
  values?: Record<string, Value>
}

const to = (type: TargetType, values?: Meaning['values']): Meaning => ({ type, values })

const question = to(151, { question_id: text('question_id') })
const jzrInfo = object('jzrInfo')
const reportsOfDay = (type: TargetType) => to(type, { date: text('date'), jzrInfo })

const order = { order_no: text('order_no') }

type Meanings = Record<string, Meaning>

const consultations: Meanings = { 2: to('consultationChat', order) }

const notices: Meanings = {
  1: to('consultation', order),
  2: to(165, { url: text('url') }),
  3: to('consultations'),
  4: to(163),
  7: to(137),
  10: to(4, { content_id: id('activity_id') }),
  12: to(151, { question_id: id('question_id') }),
  14: to(145, { doctor_id: text('doctor_id') }),
  15: to(165, { url: text('url'), title: always('邀请开通健康指导服务') }),
  16: to(7, { tribe_id: id('tribe_id') }),
  29: to(155, { prescription_id: id('prescription_id') }),
  31: to(122),
  33: to(165, {
    url: always(`${config.apiHost}veridaza/order/getorderrewardhtml`),
    title: always('详情'),
  }),
  35: to(6, { pk_id: id('pkId') }),
  36: to(157, { jzrid: id('jzrid'), user_id: id('user_id') }),
  37: to(6, { pk_id: id('pk_id') }),
  39: to(105),
  40: to(109),
  41: to(101),
  44: to(104),
  45: to(105),
  46: to(106),
  47: to(107),
  48: to(118),
  49: to(121),
  50: to(116),
  51: reportsOfDay(113),
  52: to(110, { groupKey: text('groupKey'), jzrId: id('jzrId') }),
  53: reportsOfDay(114),
  54: to(111, { breath_id: id('breath_id'), train_model: whole('train_model', 0), jzrInfo }),
  55: reportsOfDay(115),
  56: to(112, { breath_id: id('breath_id'), jzrInfo }),
  57: to(117),
  58: to(119),
  59: to(120),
  60: to(123, { doctor_id: id('doctor_id') }),
  61: to(124, { tribe_id: id('tribe_id') }),
  62: to(125, { tribe_id: id('tribe_id') }),
  63: to(126, { have_report: whole('have_report', 0) }),
  64: to(127),
  65: to(128),
  66: to(129),
  67: to(130, { key: whole('key', -1) }),
  68: to(131, { topic_id: id('id') }),
  69: to(132),
  70: to(133),
  71: to(134),
  72: to(139),
  73: to(147),
  74: to(150),
  75: to(153),
  76: to(154),
  77: to(156),
  78: to(164),
  79: to(165, { url: text('url'), title: text('title', '') }),
  80: to(151, { question_id: id('question_id') }),
}

const orders: Meanings = { 2: to(162), 4: to(163) }

const FANS = 0
const LIKES = 3

const social: Meanings = {
  5: { type: 158, counter: FANS },
  8: { type: 159, counter: FANS },
  11: to('tribeMembers', { tribe_id: id('tribe_id') }),
  13: question,
}
const likes: Meaning = { type: 160, counter: LIKES }
const aboutNothing = ['4', '7', '12', '14', '15']

/** An article, or a video. */
const content = to(1, { content_id: id('cont_id') })
const video: Meaning = { ...content, type: 2 }

const MY_TAB = 3

/** What the app's sprite spoke. */
const spoken: Meanings = {
  1: to(1, { content_id: id('content_id') }),
  2: to(2, { content_id: id('content_id') }),
  3: to(135, { item_id: id('item_id') }),
  4: { type: 138, tab: MY_TAB },
  5: { type: 4, values: { content_id: id('activity_id') }, tab: MY_TAB },
  6: { type: 136, tab: MY_TAB },
  7: { type: 166, values: { url: text('url') }, tab: MY_TAB },
  8: to(108),
}

/** Talks with customer service or an adviser. Whatever else it is leads to the list of bought services. */
const talks: Meanings = {
  1: to(140),
  4: to(141),
  6: to(142),
  7: to(143),
  8: to(144, { doctor_id: text('doctor_id') }),
  9: to(145, { doctor_id: text('doctor_id') }),
}

/** Consultations, the community and questions: what names nothing of theirs is about nothing that anybody knows. */
const namingKinds = ['1', '4', '5']

/** Reads a row of the message centre, whose "desc" is the JSON text of its values, or the values of a link. */
export function subjectOf(row: JsonObject): Subject {
  const values = 'desc' in row ? parseObject(String(row.desc)) : row
  const message = new MessageInfo(values ?? {})
  const head = new MessageInfo(row)
  const kind = head.text('one_type')
  const meaning = meaningOf(kind, head.text('tow_type'), message)
  if (!meaning) return { isKnown: false }
  const { type, tab, counter } = meaning
  const target: JsonObject = { type }
  for (const [name, read] of Object.entries(meaning.values ?? {})) {
    const value = values && read(message)
    if (value === undefined) return { isKnown: !namingKinds.includes(kind) }
    target[name] = value
  }
  return { isKnown: true, target, tab, counter }
}

/** What a message of this kind ("one_type") and subtype ("tow_type") is about; nothing where nobody knows such messages. */
function meaningOf(kind: string, subtype: string, message: MessageInfo): Meaning | undefined {
  const session = message.text('session_type')
  if (session) return own(talks, session) ?? to(146)
  switch (kind) {
    case '1':
      return own(consultations, subtype)
    case '2':
      return own(notices, subtype)
    case '3':
      return own(orders, subtype) ?? to(161)
    case '4':
      if (aboutNothing.includes(subtype)) return undefined
      if (subtype === '6' && !message.has('cont_id')) return likes
      return own(social, subtype) ?? (message.text('type') === '2' ? video : content)
    case '5':
      return question
    case '7':
      return own(spoken, subtype)
    default:
      return undefined
  }
}

const own = (meanings: Meanings, key: string) => (Object.hasOwn(meanings, key) ? meanings[key] : undefined)
