import { decimalText } from '../../ui/texts/decimalText'
import { comesAtOnce, isForBeans, NOT_PAID, type ShopOrder, wasNeverPaid } from './ShopOrder'

export interface OrderFact {
  name: string
  value: string
  /** What can be done with it. */
  link?: '复制' | '查看物流'
}

/** What an order's own page lists about it. */
export function orderFacts(order: ShopOrder): OrderFact[] {
  const { order_no, post_date = '', pay_date = '', pay_type, pricedetail, express } = order
  const isBeans = isForBeans(order)
  const amountIn = (unit: string) => (pricedetail?.final ? pricedetail.final + unit : '')
  const amount = amountIn(isBeans ? '呼吸豆' : '元')
  const isUnpaid = order.state === 0 && order.cancel === 0
  const facts: OrderFact[] = [
    { name: '订单编号', value: order_no, link: '复制' },
    { name: '下单时间', value: post_date },
    { name: '应付金额', value: amount },
  ]
  if (!isBeans)
    facts.push({ name: '商品优惠', value: pricedetail ? `${decimalText(pricedetail.preferential)}元` : '' })
  if (isUnpaid) return [...facts, { name: '需付款', value: comesAtOnce(order) ? amountIn('元') : amount }]
  return [
    ...facts,
    { name: wasNeverPaid(order) ? '未付款' : '实际支付金额', value: amount },
    { name: '支付时间', value: !isBeans && pay_type === NOT_PAID ? NOT_PAID : pay_date },
    { name: '支付方式', value: isBeans ? '呼吸豆' : pay_type === '' ? NOT_PAID : (pay_type ?? '') },
    {
      name: '配送方式',
      value: express ? (express.company ?? '') : '暂无',
      ...(express && { link: '查看物流' }),
    },
  ]
}
