import { decimalText } from '../../ui/decimalText'
import { comesAtOnce, isForBeans, type ShopOrder } from './ShopOrder'

export interface OrderFact {
  name: string
  value: string
  /** What can be done with it. */
  link?: '复制' | '查看物流'
}

const NOT_PAID = '未支付'

/** What an order's own page lists about it. */
export function orderFacts(order: ShopOrder): OrderFact[] {
  const { order_no, post_date = '', pay_date = '', pay_type, pricedetail, express } = order
  const isBeans = isForBeans(order)
  const unit = isBeans ? '呼吸豆' : '元'
  const final = pricedetail?.final ?? ''
  const isUnpaid = order.state === 0 && order.cancel === 0
  const facts: OrderFact[] = [
    { name: '订单编号', value: order_no, link: '复制' },
    { name: '下单时间', value: post_date },
    { name: '应付金额', value: final + unit },
  ]
  if (!isBeans) facts.push({ name: '商品优惠', value: `${decimalText(pricedetail?.preferential ?? 0)}元` })
  if (isUnpaid) return [...facts, { name: '需付款', value: final + (comesAtOnce(order) ? '元' : unit) }]
  return [
    ...facts,
    { name: '实际支付金额', value: final + unit },
    { name: '支付时间', value: !isBeans && pay_type === NOT_PAID ? NOT_PAID : pay_date },
    { name: '支付方式', value: isBeans ? '呼吸豆' : pay_type || NOT_PAID },
    {
      name: '配送方式',
      value: express ? (express.company ?? '') : '暂无',
      ...(express && { link: '查看物流' }),
    },
  ]
}
