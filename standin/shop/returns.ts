import { localTime } from '../../src/platform/dates'
import type { Fields } from '../fields'
import { type Deed, soon } from '../otherSide'
import type { State } from '../state'
import { orderedProductRecord } from './catalogue'
import { lineRecord, type OrderLine, type ShopOrderEntry } from './orders'

/** Somebody wants to give something back, or to exchange it. */
export interface ReturnCase {
  id: number
  serviceNo: string
  /** 1 to give back, 2 to exchange. */
  type: 1 | 2
  count: number
  reason: string
  content: string
  images: string
  stage: keyof typeof stages
  steps: Fields[]
}

/** With the number by which the app knows each, and what comes of it. */
const stages = {
  asked: { status: 1, text: '等待审核' },
  accepted: { status: 2, text: '等待寄回' },
  sent: { status: 3, text: '等待收货' },
  received: { status: 4, text: '处理中' },
  done: { status: 5, text: '已完成' },
  refused: { status: 6, text: '未通过' },
}

const isOver = ({ stage }: ReturnCase) => stage === 'done' || stage === 'refused'

const step = (title: string, content: string, more: Fields = {}): Fields => ({
  create_time: localTime(new Date()),
  title,
  content,
  ...more,
})

interface Asked extends Pick<ReturnCase, 'type' | 'count' | 'reason' | 'content' | 'images'> {}

export function askForReturn(state: State, order: ShopOrderEntry, line: OrderLine, asked: Asked) {
  const id = state.nextId()
  const steps = [step('提交申请', '您的申请已提交', { reason: asked.reason, jd_time: localTime(new Date()) })]
  line.application = { ...asked, id, serviceNo: `FW${id}`, stage: 'asked', steps }
  goOn(state, order, line, 'asked', '通过申请')
}

/** The parcel with the goods is on its way back. */
export function sendBack(state: State, order: ShopOrderEntry, line: OrderLine, parcel: string) {
  const application = line.application!
  application.stage = 'sent'
  application.steps.at(-1)!.content = `您已寄回商品，快递单号：${parcel}`
  goOn(state, order, line, 'sent', '收到退货')
}

/** Left alone, the shop does what comes next after a while. */
function goOn(state: State, order: ShopOrderEntry, line: OrderLine, stage: ReturnCase['stage'], act: string) {
  soon(state, 20, () => line.application?.stage === stage, returnActs(state, order)[act]!(''))
}

/** What the shop can do about the newest application of an order. */
export function returnActs(state: State, order: ShopOrderEntry): Record<string, (text: string) => Deed> {
  const line = order.lines.findLast(({ application }) => application && !isOver(application))
  const application = line?.application
  if (!line || !application) return {}
  const act = (stage: ReturnCase['stage'], title: string, content: string, next?: string) => (): Deed => ({
    user: order.user,
    title: `${application.type === 1 ? '退货' : '换货'}：${title}`,
    content,
    about: [3, 1],
    do: () => {
      application.stage = stage
      application.steps.push(step(title, content))
      if (next) goOn(state, order, line, stage, next)
    },
  })
  const isReturn = application.type === 1
  switch (application.stage) {
    case 'asked':
      return {
        通过申请: act('accepted', '审核通过', '请寄回商品并填写快递单号'),
        拒绝申请: act('refused', '审核未通过', '商品不符合退换货条件'),
      }
    case 'sent':
      return { 收到退货: act('received', '商家已收货', '商家已收到您寄回的商品', '完成处理') }
    case 'received':
      return {
        完成处理: isReturn
          ? act('done', '退款成功', '款项已原路退回')
          : act('done', '商家已发货', '新商品已寄出'),
      }
    default:
      return {}
  }
}

/** What the app lists of a line that can be given back, or is. */
export function afterSaleRecord(order: ShopOrderEntry, line: OrderLine): Fields {
  const { id, count, price, product, invoice, application } = line
  const goods = { order_no: order.orderNo, product_id: product?.id, price, kaipiao: invoice }
  if (!application) return { id, ...goods, count, veridazaItem: product && orderedProductRecord(product) }
  const { status, text } = stages[application.stage]
  return {
    id: application.id,
    ...goods,
    num: application.count,
    type: application.type,
    status,
    status_text: text,
    service_no: application.serviceNo,
    orederitem: lineRecord(order, line),
  }
}

/** By the number that the app asks with. */
export function afterSaleLines(orders: readonly ShopOrderEntry[], status: number) {
  const lines = orders.flatMap((order) => order.lines.map((line) => ({ order, line })))
  return lines.filter(({ order, line: { application } }) => {
    if (status === 3) return order.state === 4 && !order.isForBeans && !application
    return application && (status === 2 || !isOver(application))
  })
}
