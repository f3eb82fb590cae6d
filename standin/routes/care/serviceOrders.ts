/*
 * Lists a user's orders from advisers by state, and shows a single one by its number. Both routes
 * read the same array, which addSampleOrders gets to fill for the first user beforehand.
 */
import type { Api } from '../../api'
import { adviceOf } from '../../care/advisers'
import { addSampleOrders, orderRecord } from '../../care/orders'
import { text } from '../../fields'
import { fail, ok, paged } from '../../reply'

/** What users have ordered from advisers: services, and answers to questions. */
export function serviceOrderRoutes(api: Api): void {
  const { state } = api
  const { orders } = adviceOf(state)
  addSampleOrders(state, state.users[0]!)

  api.get('tribe/question/orderlist', ({ data, user }) => {
    // States are numbers here, so the parts of '1,2' are converted before comparing.
    const states = text(data.state).split(',').map(Number)
    const found = orders.filter((one) => one.user === user && states.includes(one.state))
    return paged(found.map(orderRecord), data)
  })

  api.get('tribe/question/orderxq', ({ data, user }) => {
    // The user is part of the search, so somebody else's order number counts as not found.
    const found = orders.find((one) => one.user === user && one.orderNo === text(data.order_no))
    return found ? ok(orderRecord(found)) : fail('订单不存在')
  })
}
