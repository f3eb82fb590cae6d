import { comesAtOnce, isForBeans, type ShopOrder } from './ShopOrder'

export interface OrderStatus {
  /** Empty for a state that nobody has a name for. */
  title: string
  hint: string
  /** What the user can do about it now, if anything. */
  action: '' | '评价' | '支付' | '确认收货'
}

const COUPON = 2
const CARD = 3
const GAP = '    '

/** How an order is doing, as its own page tells it. */
export function orderStatus(order: ShopOrder): OrderStatus {
  const isInstant = comesAtOnce(order)
  switch (`${order.state} ${order.cancel}`) {
    case '0 0':
      return {
        title: '等待付款',
        hint: told(
          order.pricedetail?.final && `需付款¥${order.pricedetail.final}`,
          order.endtime && `剩余时间:${order.endtime}`,
        ),
        action: isInstant ? '' : '支付',
      }
    case '1 0':
      return { title: '等待发货', hint: isInstant ? '预计24小时内发货，请耐心等待' : '', action: '' }
    case '2 0':
      return { title: '等待收货', hint: cardText(order, '', ' \n') ?? parcelText(order), action: '确认收货' }
    case '4 0':
      return {
        title: '已完成',
        hint: isInstant ? issuedText(order) : '',
        action: mayReview(order) ? '评价' : '',
      }
    case '5 -1':
      return { title: '已取消', hint: '', action: '' }
    default:
      return { title: '', hint: '', action: '' }
  }
}

/** A hint made of whatever the back end has sent for it. */
const told = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(GAP)

function mayReview(order: ShopOrder): boolean {
  const [item] = order.orederitems
  return item !== undefined && item.iscomment !== 1 && !isForBeans(order)
}

function parcelText({ express, endtime_sign: left }: ShopOrder): string {
  const { company, kdbianma } = express ?? {}
  if (!left || left === '0') return kdbianma?.gongsi ?? company ?? ''
  return told(company, `预计${left}后自动收货`)
}

/** What an order has given out at once. */
function issuedText(order: ShopOrder): string {
  const isCoupon = order.orederitems[0]?.veridazaVirtualItem?.type === COUPON
  return isCoupon
    ? '优惠券已发放，可在-<我的>-<优惠券>页面查看'
    : (cardText(order, '卡号：', ' \n密码：') ?? '')
}

/** Of goods that are a card, once the user has got it; nothing for all others. */
export function cardOf({ state, orederitems: [item] }: ShopOrder) {
  const isGivenOut = state === 2 || state === 4
  return isGivenOut && item?.veridazaVirtualItem?.type === CARD ? item.card : undefined
}

function cardText(order: ShopOrder, before: string, between: string): string | undefined {
  const card = cardOf(order)
  return card && `${before}${card.number}${between}${card.password}`
}

const labels: Record<number, string> = { 0: '待付款', 2: '待收货', 5: '已取消', 7: '已删除' }

/** How lists call the state of an order, if they do. */
export function orderLabel({ state = -1, cancel }: ShopOrder): string {
  if (cancel === 0 && state === 1) return '待发货'
  if (cancel === 0 && state === 4) return '已完成'
  return labels[state] ?? ''
}
