import { ApiResult, apiGet, isOfTry, recordsOf, SureSender } from '../../api'
import { AdviserServiceOrder } from '../adviserOrders/AdviserServiceOrder'
import { adviserServices } from '../adviserServices'
import type { TribeServiceItem } from '../tribes/TribeServiceItem'
import { kindOf } from './serviceItems'

interface Purchase {
  tribeId: number
  item: TribeServiceItem
}

/** Orders what an adviser sells, and not once more where the answer was lost: then the unpaid orders tell whether it's there. */
export const serviceSender = new SureSender<Purchase>(async (lost, next) => {
  const { tribeId, item } = lost.sent
  if (item.tribe_item_id !== next.item.tribe_item_id) return undefined
  const { orderType } = adviserServices[kindOf(item)]
  const reply = await apiGet('tribe/question/orderlist', { state: '0', page: 1 })
  const ordered = recordsOf(reply, AdviserServiceOrder).find(
    ({ tribe, order_type, price, post_date }) =>
      tribe?.id === tribeId && order_type === orderType && price === item.price && isOfTry(lost, post_date),
  )
  return ordered && new ApiResult({ code: 1, data: { order_no: ordered.order_no } })
})
