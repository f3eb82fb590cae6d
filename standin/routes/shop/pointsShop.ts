/*
 * Lists what can be had for beans, and swaps beans for an order. The list is filtered by price
 * range, sorted, then paged, and the first look around by a user pays a small reward alongside it.
 * Submitting checks the item, then the address, and takes the beans last, just before the order is
 * made.
 */
import type { Api } from '../../api'
import { changeBeans } from '../../beans'
import { type Fields, wholeNumber } from '../../fields'
import { taskDone } from '../../points/tasks'
import { fail, ok, paged } from '../../reply'
import { beansFor, type PointsItem, pointsItemBy, pointsItems, pointsRecord } from '../../shop/catalogue'
import { orderPoints } from '../../shop/orders'
import { addressBy } from '../../shop/shop'
import type { User } from '../../state'

/** What it earns to look around. */
const BROWSING = 2

/**
 * Both ends count as inside, so 1000 beans belong to the second range and 1001 to the third. The
 * request sends the position; an unknown one falls back to the first, which holds everything.
 */
const ranges = [
  [0, Number.POSITIVE_INFINITY],
  [100, 1000],
  [1001, 5000],
  [5001, 10_000],
  [10_001, Number.POSITIVE_INFINITY],
] as const

/**
 * Picked by position as well. The first comparison finds all equal, and as sorting is stable the
 * catalogue's own order remains.
 */
const orders: ((a: PointsItem, b: PointsItem) => number)[] = [
  () => 0,
  (a, b) => a.beans - b.beans,
  (a, b) => b.beans - a.beans,
  (a, b) => b.sales - a.sales,
]

/** What beans buy. */
export function pointsShopRoutes({ get, post, open, state }: Api): void {
  // Holds the user objects themselves and lives as long as these routes, so a restart forgets who
  // was rewarded.
  const rewarded = new WeakSet<User>()

  /** For the first look around. The points centre shows a few goods as well, which earns nothing. */
  function rewardOf(user: User, isLookedAround: boolean): Fields {
    if (!isLookedAround || rewarded.has(user)) return {}
    rewarded.add(user)
    changeBeans(user, BROWSING, '浏览呼吸豆商城')
    return { jifen: BROWSING, ...taskDone(user, '浏览呼吸豆商城') }
  }

  get('veridaza/productvirtual/list', ({ data, user }) => {
    const [least, most] = ranges[wholeNumber(data.search_jifen)] ?? ranges[0]
    const found = pointsItems.filter(({ beans }) => beans >= least && beans <= most)
    const sorted = found.toSorted(orders[wholeNumber(data.order_by)] ?? orders[0])
    return paged(sorted.map(pointsRecord), data, { reward: rewardOf(user, wholeNumber(data.task) === 1) })
  })

  open.get('veridaza/productvirtual/details', ({ data }) => {
    const item = pointsItemBy(data.id)
    return item ? ok(pointsRecord(item)) : fail('商品已下架')
  })

  get('veridaza/ordervirtual/ordervirtualcreate', ({ data }) => {
    const item = pointsItemBy(data.product_id)
    return item ? ok({ total: beansFor(item), shoplist: [pointsRecord(item)] }) : fail('商品已下架')
  })

  post('veridaza/ordervirtual/ordervirtualsubmit', ({ data, user }) => {
    const item = pointsItemBy(data.product_id)
    if (!item) return fail('商品已下架')
    const address = addressBy(state, user, data.address_id)
    if (item.type === 1 && !address) return fail('请选择收货地址')
    // Charging is itself the test for enough beans: a refusal ends the request before an order
    // exists.
    if (!changeBeans(user, -beansFor(item), `兑换${item.title}`)) return fail('呼吸豆不足')
    return ok(orderPoints(state, user, item, address).orderNo)
  })
}
