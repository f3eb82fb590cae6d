/*
 * Runs the shop in which beans are the money. A user's balance is profile.jifen: the list pays a
 * small reward into it once, and submitting an order takes the price out. The create routes only
 * show what an order would hold and cost, while the submit routes place it through orderPoints. A
 * lucky draw goes the same way with a fixed prize and leaves the balance alone.
 */
import type { Api } from '../api'
import { wholeNumber } from '../fields'
import { fail, ok, paged } from '../reply'
import { beansFor, type PointsItem, pointsItemBy, pointsItems, pointsRecord } from '../shop/catalogue'
import { orderPoints } from '../shop/orders'
import { addressBy } from '../shop/shop'
import type { User } from '../state'

/**
 * Picked by position through search_jifen, both ends included: 2 means 1001 to 5000 beans. An
 * unknown number falls back to the first entry, which takes everything.
 */
const ranges = [
  [0, Number.POSITIVE_INFINITY],
  [100, 1000],
  [1001, 5000],
  [5001, 10_000],
  [10_001, Number.POSITIVE_INFINITY],
] as const

/**
 * Picked by position through order_by. The first finds all items equal, and as sorting is stable,
 * the catalogue's order remains.
 */
const orders: ((a: PointsItem, b: PointsItem) => number)[] = [
  () => 0,
  (a, b) => a.beans - b.beans,
  (a, b) => b.beans - a.beans,
  (a, b) => b.sales - a.sales,
]

const tasks = [
  ['完成一次呼吸训练', 3, 15],
  ['每日签到', 7, 21],
  ['分享一件商品', 1, 5],
] as const

/** What beans buy, and what has earned them. */
export function pointsShopRoutes({ get, post, open, state }: Api): void {
  // Holds the user objects themselves, so it recognises a user only while the state keeps the same
  // object.
  const rewarded = new WeakSet<User>()

  /** The first look around is also a task of the day. */
  function rewardOf(user: User) {
    if (rewarded.has(user)) return { jifen: 0, task_jifen: 0 }
    rewarded.add(user)
    // The 7 is the sum of the 2 and 5 reported below, so these numbers must change together.
    // Number keeps a balance held as text from being joined instead of added.
    user.profile.jifen = Number(user.profile.jifen) + 7
    return { jifen: 2, task_jifen: 5 }
  }

  get('veridaza/productvirtual/list', ({ data, user }) => {
    const [least, most] = ranges[wholeNumber(data.search_jifen)] ?? ranges[0]
    const found = pointsItems.filter(({ beans }) => beans >= least && beans <= most)
    const sorted = found.toSorted(orders[wholeNumber(data.order_by)] ?? orders[0])
    return paged(sorted.map(pointsRecord), data, { reward: rewardOf(user) })
  })

  open.get('veridaza/productvirtual/details', ({ data }) => {
    const item = pointsItemBy(data.id)
    return item ? ok(pointsRecord(item)) : fail('商品已下架')
  })

  get('veridaza/ordervirtual/ordervirtualcreate', ({ data }) => {
    const item = pointsItemBy(data.product_id)
    return item ? ok({ total: beansFor(item), shoplist: [pointsRecord(item)] }) : fail('商品已下架')
  })
  // The prize of every draw. It costs nothing.
  const prize: PointsItem = { ...pointsItems[0]!, sale: 0 }
  get('veridaza/ordervirtual/createluckydraworder', () => ok({ total: 0, shoplist: [pointsRecord(prize)] }))

  post('veridaza/ordervirtual/ordervirtualsubmit', ({ data, user }) => {
    const item = pointsItemBy(data.product_id)
    const beans = Number(user.profile.jifen)
    if (!item) return fail('商品已下架')
    const address = addressBy(state, user, data.address_id)
    // Only items of type 1 need an address.
    if (item.type === 1 && !address) return fail('请选择收货地址')
    const price = beansFor(item)
    if (price > beans) return fail('呼吸豆不足')
    // Beans are taken after every check has passed, so a refused order costs nothing. A price
    // equal to the balance is accepted and leaves 0.
    user.profile.jifen = beans - price
    return ok(orderPoints(state, user, item, address).orderNo)
  })

  post('veridaza/ordervirtual/orderluckydrawsubmit', ({ data, user }) => {
    const address = addressBy(state, user, data.address_id)
    return address ? ok(orderPoints(state, user, prize, address).orderNo) : fail('请选择收货地址')
  })

  get('user/task/completelist', () =>
    ok({
      data: tasks.map(([describe, num, reward], at) => ({
        id: at + 1,
        task: { id: at + 1, describe },
        attr: { num, reward },
      })),
    }),
  )
}
