/*
 * Fills the shop with reviews, then gives the first user addresses, a cart line and a history of
 * orders. The orders are made by the functions of orders.ts and then backdated by placed, so ids,
 * payments and cases come along with them. Without a user only the reviews are added.
 */
import type { State, User } from '../state'
import { pointsItemBy, productBy, products } from './catalogue'
import { askToCancel, orderGoods, orderPoints, type ShopOrderEntry } from './orders'
import { askForReturn } from './returns'
import { customerOf, shopOf } from './shop'

const MINUTE = 60_000
const DAY = 24 * 60 * MINUTE

const opinions: [level: number, text: string, images?: string, reply?: string][] = [
  [
    1,
    '每天练十分钟，爬楼梯没那么喘了。',
    'images/comments/训练.png,images/comments/读数.png',
    '感谢您的支持！',
  ],
  [1, '医生推荐的，数据能直接传到手机上，看得很清楚。'],
  [2, '功能不错，就是吹嘴清洗有点麻烦。'],
  [3, '包装盒压坏了，客服第二天就补发了新的。', 'images/comments/包装.png', '给您添麻烦了，已为您补发。'],
]
const buyers = ['海边的风', '老周', '', '桂花树', '小满']

/** Gives the sample account two addresses, something in the cart, and an order in each state. */
export function addSampleShop(state: State): void {
  // The first four products get 14, 10, 6 and 2 reviews, each three days older than the one
  // before.
  for (const [at, product] of products.slice(0, 4).entries())
    for (let number = 0; number < 14 - 4 * at; number++) {
      // Four opinions and five buyers take turns, so a pairing would come back only after 20
      // reviews, more than a product gets.
      const [level, content, images = '', reply] = opinions[number % opinions.length]!
      const user = { name: buyers[number % buyers.length], avatar: `images/headers/head${number}.png` }
      const time = new Date(Date.now() - (number + 1) * 3 * DAY)
      shopOf(state).comments.push({ product, user, content, level, images, time, reply })
    }

  const [user] = state.users
  if (!user) return
  const { addresses, cart } = customerOf(state, user)
  addresses.push(
    {
      id: state.nextId(),
      name: '林晓峰',
      phone: user.phone,
      province: '110000',
      city: '110100',
      area: '110105',
      street: '建国路89号院3号楼1201室',
      checked: 1,
      lable_id: 1,
    },
    {
      id: state.nextId(),
      name: '陈玉兰',
      phone: '13900000000',
      province: '440000',
      city: '440300',
      area: '440305',
      street: '科技园南区8栋502',
      checked: 0,
      lable_id: null,
    },
  )
  cart.push({ id: state.nextId(), product: productBy(502)!, count: 1 })
  // Comes after the addresses are pushed, since the first of them goes into the orders.
  addSampleOrders(state, user)
}

/** The oldest first, so that the newest stands at the top. */
function addSampleOrders(state: State, user: User) {
  const [address] = customerOf(state, user).addresses
  // known is assigned last, so its state wins over the one that ordering has set. created lies 5
  // minutes further back than the days say, and paid follows 2 minutes later. An order from 0 days
  // ago in state 0 thus has about 25 of its 30 minutes left. Paid bean orders keep their payType,
  // while goods without one get 微信.
  const placed = (order: ShopOrderEntry, daysAgo: number, known: Partial<ShopOrderEntry> = {}) => {
    const created = new Date(Date.now() - daysAgo * DAY - 5 * MINUTE)
    const paid = known.state === 0 ? undefined : new Date(created.getTime() + 2 * MINUTE)
    return Object.assign(order, { created, paid, payType: paid && (order.payType ?? '微信') }, known)
  }
  const bought = (daysAgo: number, known: Partial<ShopOrderEntry>, ...ids: number[]) =>
    placed(
      orderGoods(state, user, { goods: ids.map((id) => ({ product: productBy(id)!, count: 1 })), address }),
      daysAgo,
      known,
    )
  const exchanged = (daysAgo: number, id: number, known: Partial<ShopOrderEntry> = {}) =>
    placed(orderPoints(state, user, pointsItemBy(id)!, address), daysAgo, known)

  const returned = bought(60, { state: 4, parcel: 'SF1300000001' }, 507, 508)
  for (const line of returned.lines) line.isReviewed = true
  returned.lines[0]!.invoice = '已开票'
  askForReturn(state, returned, returned.lines[1]!, {
    type: 1,
    count: 1,
    reason: '质量问题',
    content: '面罩边缘漏气',
    images: '',
  })
  exchanged(50, 19)
  exchanged(45, 18)
  exchanged(40, 17, { state: 2, parcel: 'SF1300000002' })
  bought(30, { state: 5 }, 509)
  bought(20, { state: 4, parcel: 'SF1300000003' }, 501)
  bought(4, { state: 2, parcel: 'SF1300000004' }, 504, 505)
  // State 1 has to be in place before askToCancel, which needs a deed that acts doesn't offer in
  // state 0.
  const cancelled = bought(2, { state: 1 }, 503)
  askToCancel(state, cancelled, '不想要了', '林晓峰', user.phone)
  bought(1, { state: 1 }, 506)
  bought(0, { state: 0 }, 502)
}
