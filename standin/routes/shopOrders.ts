import type { Api } from '../api'
import { type Fields, text } from '../fields'
import { fail, ok } from '../reply'

/** Orders of the shop, as far as a talk about one shows them. */
export function shopOrderRoutes(api: Api): void {
  api.get('veridaza/order/orderxq', ({ data }) => {
    const order_no = text(data.order_no)
    return order_no ? ok({ order_no, order_type: 1, orederitems: [trainer] }) : fail('订单不存在')
  })
}

const trainer: Fields = {
  count: 1,
  veridazaItem: {
    id: 501,
    title: '智能呼吸训练器 家用肺功能锻炼仪',
    images: { images0: { image: 'images/shop/呼吸训练器.png' } },
  },
}
