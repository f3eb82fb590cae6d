import { type JsonObject, parseObject } from '../../api'
import { config } from '../../platform/config'
import { HomeTab } from '../../session/events'
import { SocialCounterKind } from '../../session/unreadMessages'
import { MessageInfo } from './MessageInfo'
import type { TargetName } from './targets'

export interface Subject {
  /** Whether anybody knows what such a message is about, even if this one doesn't say enough of it. */
  isKnown: boolean
  /** What it's about, as `navigateToPageWithShareType` takes it, if it opens anything. */
  target?: JsonObject
  /** The tab to show beneath it. */
  tab?: number
  /** The `SocialCounterKind` that it was counted in. */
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
  /** Where it leads, with the values that its page takes. */
  type: TargetName
  values?: Record<string, Value>
}

const to = (type: TargetName, values?: Meaning['values']): Meaning => ({ type, values })

const question = to('question', { question_id: text('question_id') })
const jzrInfo = object('jzrInfo')
const reportsOfDay = (type: TargetName) => to(type, { date: text('date'), jzrInfo })

const order = { order_no: text('order_no') }

type Meanings = Record<string, Meaning>

const consultations: Meanings = { 2: to('consultationChat', order) }

const notices: Meanings = {
  1: to('consultation', order),
  2: to('webPage', { url: text('url') }),
  3: to('consultations'),
  4: to('unpaidOrders'),
  7: to('pointsGoodsList'),
  10: to('activity', { content_id: id('activity_id') }),
  12: to('question', { question_id: id('question_id') }),
  14: to('reportReadingChat', { doctor_id: text('doctor_id') }),
  15: to('webPage', { url: text('url'), title: always('邀请开通健康指导服务') }),
  16: to('tribe', { tribe_id: id('tribe_id') }),
  29: to('rehabManagement', { prescription_id: id('prescription_id') }),
  31: to('asthmaDiary'),
  33: to('webPage', {
    url: always(`${config.apiHost}veridaza/order/getorderrewardhtml`),
    title: always('详情'),
  }),
  35: to('pkMatch', { pk_id: id('pkId') }),
  36: to('person', { jzrid: id('jzrid'), user_id: id('user_id') }),
  37: to('pkMatch', { pk_id: id('pk_id') }),
  39: to('training'),
  40: to('rankings'),
  41: to('breathTests'),
  44: to('trainingMethods'),
  45: to('training'),
  46: to('moneyTree'),
  47: to('birdGame'),
  48: to('myPkMatches'),
  49: to('vibrationTherapy'),
  50: to('reportHistory'),
  51: reportsOfDay('testReports'),
  52: to('assessmentReport', { groupKey: text('groupKey'), jzrId: id('jzrId') }),
  53: reportsOfDay('trainingReports'),
  54: to('breathReport', { breath_id: id('breath_id'), train_model: whole('train_model', 0), jzrInfo }),
  55: reportsOfDay('therapyReports'),
  56: to('vibrationReport', { breath_id: id('breath_id'), jzrInfo }),
  57: to('pkHome'),
  58: to('pkMatches'),
  59: to('newPkMatch'),
  60: to('newQuestion', { doctor_id: id('doctor_id') }),
  61: to('newTribeVideo', { tribe_id: id('tribe_id') }),
  62: to('newDynamic', { tribe_id: id('tribe_id') }),
  63: to('plan', { have_report: whole('have_report', 0) }),
  64: to('sleepAid'),
  65: to('meditation'),
  66: to('community'),
  67: to('community', { key: whole('key', -1) }),
  68: to('topic', { topic_id: id('id') }),
  69: to('newArticle'),
  70: to('newVideo'),
  71: to('shop'),
  72: to('invitation'),
  73: to('treatmentHome'),
  74: to('servicePack'),
  75: to('rehabTasks'),
  76: to('drugPlan'),
  77: to('persons'),
  78: to('nothing'),
  79: to('webPage', { url: text('url'), title: text('title', '') }),
  80: to('question', { question_id: id('question_id') }),
}

const orders: Meanings = { 2: to('ordersOnTheirWay'), 4: to('unpaidOrders') }

const social: Meanings = {
  5: { type: 'fans', counter: SocialCounterKind.fans },
  8: { type: 'follows', counter: SocialCounterKind.fans },
  11: to('tribeMembers', { tribe_id: id('tribe_id') }),
  13: question,
}
const likes: Meaning = { type: 'likes', counter: SocialCounterKind.likes }
const aboutNothing = ['4', '7', '12', '14', '15']

/** An article, or a video. */
const content = to('article', { content_id: id('cont_id') })
const video: Meaning = { ...content, type: 'video' }

/** What the app's sprite spoke. */
const spoken: Meanings = {
  1: to('article', { content_id: id('content_id') }),
  2: to('video', { content_id: id('content_id') }),
  3: to('product', { item_id: id('item_id') }),
  4: { type: 'coupons', tab: HomeTab.mine },
  5: { type: 'activity', values: { content_id: id('activity_id') }, tab: HomeTab.mine },
  6: { type: 'pointsCentre', tab: HomeTab.mine },
  7: { type: 'untitledWebPage', values: { url: text('url') }, tab: HomeTab.mine },
  8: to('breathingData'),
}

/** Talks with customer service or an adviser. Whatever else it is leads to the list of bought services. */
const talks: Meanings = {
  1: to('productChat'),
  4: to('platformChat'),
  6: to('orderChat'),
  7: to('complaintChat'),
  8: to('healthAdviceChat', { doctor_id: text('doctor_id') }),
  9: to('reportReadingChat', { doctor_id: text('doctor_id') }),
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
  if (session) return own(talks, session) ?? to('consultationServices')
  switch (kind) {
    case '1':
      return own(consultations, subtype)
    case '2':
      return own(notices, subtype)
    case '3':
      return own(orders, subtype) ?? to('orders')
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
