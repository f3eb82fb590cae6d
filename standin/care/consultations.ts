import { createHash } from 'node:crypto'
import { localTime } from '../../src/platform/dates'
import { type Fields, text, wholeNumber } from '../fields'
import type { About } from '../messages'
import { type Deed, soon } from '../otherSide'
import { addPayment, newOrderNumber } from '../payments'
import { film, picture, spoken } from '../sentFiles'
import type { State, User } from '../state'
import { type Doctor, doctorBy, doctors } from './doctors'

/** "0" to be paid, "1" to be accepted, "2" under way, "4" over, "5" cancelled. */
type ConsultationState = '0' | '1' | '2' | '4' | '5'

/** What one of the two said. Kinds: 1 text, 2 picture, 3 voice, 4 video, 5 system, 6 report. */
export interface ChatEntry {
  id: number
  /** 0 for the system. */
  from: number
  kind: 1 | 2 | 3 | 4 | 5 | 6
  /** A text, the key of a file in the object store, or the group key of a test. */
  content: string
  time: Date
  md5?: string
  attribute?: string
  opath?: string
}

/** A patient's question to a doctor, paid or not. */
export interface Consultation {
  orderNo: string
  user: User
  /** None until somebody takes a quick one. */
  doctor?: Doctor
  type: '1' | '2'
  state: ConsultationState
  /** What the patient sent to book it. */
  request: Fields
  isQuick: boolean
  price: number
  final: number
  couponId?: number
  created: Date
  paid?: Date
  payType?: string
  /** Why it was cancelled. */
  reason?: string
  /** Of 1 to 5, and what the patient wrote beside them. */
  stars?: number
  opinion?: string
  /** What the doctor wrote after a call. */
  message?: { content: string; images: string[]; time: Date }
  chat: ChatEntry[]
  invoice: string
}

const kept = new WeakMap<State, Consultation[]>()

/** The newest first. What nobody has paid in time is cancelled by then. */
export function consultationsOf(state: State): Consultation[] {
  const consultations = kept.get(state) ?? []
  kept.set(state, consultations)
  for (const one of consultations)
    if (one.state === '0' && Date.now() > payableUntil(one))
      Object.assign(one, { state: '5', reason: '超时未支付' })
  return consultations
}

/** One of the user's own. */
export const consultationOf = (state: State, user: User, orderNo: unknown) =>
  consultationsOf(state).find((one) => one.user === user && one.orderNo === text(orderNo))

/** By this an invoice is asked for. */
export const itemIdOf = ({ orderNo }: Consultation) => `${orderNo}-1`

/** How long an order can be paid. */
const PATIENCE = 15 * 60_000

const payableUntil = ({ created }: Consultation) => created.getTime() + PATIENCE

/** What a doctor takes for a consultation by text (1) or by telephone (2), or whoever takes a quick one. */
export const feeOf = (doctor: Doctor | undefined, type: unknown) =>
  doctor?.fees[wholeNumber(type) === 2 ? 1 : 0] ?? 20

export function book(state: State, user: User, request: Fields, isQuick = false): Consultation {
  const doctor = isQuick ? undefined : doctorBy(request.doctorid)
  const type = wholeNumber(request.type) === 2 ? '2' : '1'
  const price = feeOf(doctor, type)
  const consultation: Consultation = {
    orderNo: newOrderNumber(state),
    user,
    doctor,
    type,
    state: '0',
    request,
    isQuick,
    price,
    final: price,
    created: new Date(),
    chat: [],
    invoice: '未开票',
  }
  consultationsOf(state).unshift(consultation)
  return consultation
}

/** What the app asks to pay for the consultation, with the amount that a coupon may have left. */
export function requestPayment(state: State, consultation: Consultation): string {
  const number = `${consultation.orderNo}P${state.nextId()}`
  addPayment(state, number, {
    title: `${consultation.type === '1' ? '图文问诊' : '电话问诊'} ${consultation.doctor?.name ?? ''}`,
    amount: consultation.final,
    isOpen: () => consultation.state === '0' && Date.now() < payableUntil(consultation),
    pay: (method) => settle(state, consultation, method),
  })
  return number
}

/** The consultation is paid. Left alone, a doctor takes it a little later. */
export function settle(state: State, consultation: Consultation, payType: string): void {
  Object.assign(consultation, { state: '1', paid: new Date(), payType })
  openCase(state, consultation)
  const { accept } = deeds(state, consultation)
  soon(state, 4, () => consultation.state === '1', accept())
}

/** From now on the doctor can be played in the consulting room. */
export function openCase(state: State, consultation: Consultation): void {
  state.cases.unshift({
    id: consultation.orderNo,
    title: `${consultation.type === '1' ? '图文问诊' : '电话问诊'} ${text(consultation.request.jbmc)}`,
    acts: () => actsOf(state, consultation),
  })
}

/** What the doctor can do about it now. */
function actsOf(state: State, consultation: Consultation): Record<string, (text: string) => Deed> {
  const { accept, refuse, end, leaveMessage } = deeds(state, consultation)
  if (consultation.state === '1') return { 接诊: accept, 拒绝: refuse }
  if (consultation.state === '4' && consultation.type === '2') return { 留言: leaveMessage }
  if (consultation.state !== '2') return {}
  if (consultation.type === '2') return { 结束: end }
  return {
    回复: (answer) => doctorSays(state, consultation, 1, answer),
    发图片: () => doctorSays(state, consultation, 2, picture(state, '复查单')),
    发语音: () => doctorSays(state, consultation, 3, spoken(state, '请多喝温水，注意休息。').address),
    发视频: () => doctorSays(state, consultation, 4, film),
    结束: end,
  }
}

/** What a doctor writes after a call, if nobody in the consulting room writes something else. */
export const writtenAdvice = (content = '') => ({
  content:
    content ||
    '电话里说到的几点再写给您：\n1. 控制药物每天早晚各一次，吸入后请漱口。\n2. 缩唇呼吸每天三次，每次十分钟。\n3. 两周后复查肺功能，夜里憋醒请随时就诊。',
  images: ['images/inquiry/训练计划.jpg', 'images/inquiry/饮食建议.jpg'],
  time: new Date(),
})

/** What messages about a consultation name, and so lead to it. */
export const aboutConsultation = ({ orderNo }: Consultation): About => [2, 1, { order_no: orderNo }]

function deeds(state: State, consultation: Consultation) {
  const deed = (title: string, content: string, run: () => void): Deed => ({
    user: consultation.user,
    title,
    content,
    about: aboutConsultation(consultation),
    continues: true,
    do: run,
  })
  const isCall = consultation.type === '2'
  const accept = () =>
    deed('医生已接诊', isCall ? '请留意医生的来电。' : '现在可以和医生交流了。', () => {
      consultation.doctor ??= doctors[0]
      consultation.state = '2'
      if (isCall) soon(state, 30, () => consultation.state === '2', end())
    })
  const refuse = () =>
    deed('医生未接诊', '医生暂时无法接诊，费用将原路退回。', () => {
      Object.assign(consultation, { state: '5', reason: '医生暂时无法接诊' })
    })
  const end = () =>
    deed('问诊已结束', '祝您早日康复，欢迎评价本次问诊。', () => {
      consultation.state = '4'
      if (isCall) soon(state, 10, () => !consultation.message, leaveMessage(''))
      else say(state, consultation, { from: 0, kind: 5, content: 'wenzhenend' })
    })
  const leaveMessage = (content: string) =>
    deed('医生给您留言了', '请查看医生的建议。', () => {
      consultation.message = writtenAdvice(content)
    })
  return { accept, refuse, end, leaveMessage }
}

type Listener = (consultation: Consultation, entry: ChatEntry) => void

/** They hear of every new entry, whatever the stand-in. */
export const chatListeners = new Set<Listener>()

export function say(
  state: State,
  consultation: Consultation,
  entry: Omit<ChatEntry, 'id' | 'time'>,
): ChatEntry {
  const said = { ...entry, id: state.nextId(), time: new Date() }
  consultation.chat.push(said)
  for (const listen of chatListeners) listen(consultation, said)
  return said
}

/** The doctor says something: a text, or a file by its address in the object store. */
function doctorSays(
  state: State,
  consultation: Consultation,
  kind: ChatEntry['kind'],
  content: string,
): Deed {
  const key = kind === 1 ? undefined : content.replace('/oss/', '')
  return {
    user: consultation.user,
    title: `${consultation.doctor?.name}医生`,
    content: key ? '发来一条消息' : content,
    about: aboutConsultation(consultation),
    continues: true,
    do: () =>
      say(state, consultation, {
        from: consultation.doctor?.userId ?? 0,
        kind,
        content: key ?? content,
        md5: key && createHash('md5').update(state.files.get(key)!.bytes).digest('hex'),
      }),
  }
}

const answers = {
  1: '好的，我了解了。这种情况持续多久了？',
  2: '图片收到了，我看一下。',
  3: '听到了，请注意休息，多喝温水。',
  4: '视频收到了，动作做得不错。',
  6: '报告收到了，肺功能比上次有改善。',
}

/** The patient says something. Left alone, the doctor answers a little later. */
export function patientSays(
  state: State,
  consultation: Consultation,
  entry: Omit<ChatEntry, 'id' | 'time' | 'from'> & { kind: keyof typeof answers },
): void {
  const said = say(state, consultation, { ...entry, from: consultation.user.id })
  const isUnanswered = () => consultation.state === '2' && consultation.chat.at(-1) === said
  soon(state, 3, isUnanswered, doctorSays(state, consultation, 1, answers[entry.kind]))
}

/** The same record serves the list and the order's own page, which read different keys of it. */
export function consultationRecord(state: State, consultation: Consultation): Fields {
  const { request, doctor, type, user } = consultation
  const person = state.persons.find(({ id }) => id === wholeNumber(request.jzrid))
  const minutes = Math.ceil((payableUntil(consultation) - Date.now()) / 60_000)
  const time = (moment?: Date) => (moment ? localTime(moment) : null)
  return {
    id: consultation.orderNo.slice(-6),
    title: type === '1' ? '图文问诊' : '电话问诊',
    order_no: consultation.orderNo,
    orderitem_id: itemIdOf(consultation),
    type,
    state: consultation.state,
    jzrid: text(request.jzrid),
    tonghua: request.tonghua ?? null,
    sfjz: text(request.sfjz),
    jbmc: text(request.jbmc),
    tel: text(request.tel),
    content: text(request.content),
    imgs: text(request.imgs),
    user_id: String(user.id),
    add_date: time(consultation.created),
    post_date: time(consultation.created),
    pay_date: time(consultation.paid),
    pay_type: consultation.payType ?? null,
    price: consultation.price,
    final: consultation.final,
    doctor_id: String(doctor?.userId ?? 0),
    doctor_name: doctor?.name ?? '',
    doctorname: doctor?.name ?? '',
    hospital: doctor?.hospital.name ?? null,
    department: doctor?.department.title ?? null,
    position: doctor?.position.title ?? null,
    avatar: doctor?.avatar ?? null,
    recordname: person?.name ?? '',
    age: person?.age,
    sex: person?.sex,
    comment: consultation.stars ? '1' : '0',
    level_wz: consultation.stars ? String(consultation.stars) : null,
    iskswenzhen: consultation.isQuick ? '1' : '0',
    endtime: `${Math.max(0, minutes)}分钟`,
    kaipiao: consultation.invoice,
    reason: consultation.reason ?? null,
  }
}
