/*
 * Turns orders for adviser services and paid questions into the records that clients read, and
 * places the service orders. An item with a `keyword` is a service, one without is a question.
 * Ordering a service opens no bill by itself; the callback given to `order` does, and that bill
 * later supplies the guidance dates.
 */
import type { Fields } from '../fields'
import type { State, User } from '../state'
import {
  type Adviser,
  adviceOf,
  order,
  type PaidQuestion,
  payableUntil,
  type ServiceItem,
  type ServiceOrderEntry,
  timeText,
  tribeRecord,
} from './advisers'
import { openBill } from './bills'

const MINUTE = 60_000
const DAY = 24 * 60 * MINUTE

/** The list and the order's own page read the same record. */
export function orderRecord(ordered: ServiceOrderEntry): Fields {
  const { orderNo, user, item, state, created, paid, payType } = ordered
  // Rounding down turns this negative as soon as the deadline has passed, so 0 still counts as in
  // time. With 125 minutes left, `endtime` is 2小时5分钟 and `pay_timeout` 125分钟.
  const minutes = Math.floor((payableUntil(ordered) - Date.now()) / MINUTE)
  const inTime = minutes >= 0
  return {
    id: Number(orderNo.slice(-8)),
    order_no: orderNo,
    user_id: user.id,
    price: item.price,
    state,
    post_date: timeText(created),
    pay_date: timeText(paid),
    pay_type: payType ?? '',
    endtime: inTime ? `${Math.floor(minutes / 60)}小时${minutes % 60}分钟` : '0',
    pay_timeout: `${Math.max(0, minutes)}分钟`,
    tribe: tribeRecord(item.adviser, user),
    ...('keyword' in item ? serviceFields(item, ordered) : questionFields(item)),
  }
}

function serviceFields({ keyword, amount }: ServiceItem, { bill }: ServiceOrderEntry): Fields {
  if (keyword === 'report_advice') return { order_type: 5, title: `报告解读 ${amount}次` }
  // Before payment there is no bill, and during examination no `endsAt`. The start is counted back
  // from the end: 30 days bought with 12.5 left began 17.5 days ago.
  const { endsAt, examineUntil } = bill ?? {}
  return {
    order_type: 6,
    title: `健康指导 ${amount}天`,
    healthadvice_start_time: endsAt ? timeText(new Date(endsAt.getTime() - amount * DAY)) : '0',
    healthadvice_end_time: timeText(endsAt) || '0',
    healthadvice_audit_time: examineUntil ? Math.floor((examineUntil.getTime() - Date.now()) / 1000) : 0,
  }
}

const questionFields = ({ title, text, images, price }: PaidQuestion): Fields => ({
  order_type: 3,
  title: '付费提问',
  question: { reward: price, content: { title, introtext: text, img: images } },
})

/** The service begins once it's paid. */
export const orderService = (state: State, user: User, item: ServiceItem) =>
  order(state, user, item, (ordered) => {
    // `payBack` finds the order by this same object. Readings added to an open bill return that
    // bill, so several orders can share one.
    ordered.bill = openBill(state, user, item)
  })

/** Orders that wait to be paid, one for which it's too late, and some that are done. */
export function addSampleOrders(state: State, user: User): void {
  const { advisers, bills } = adviceOf(state)
  const [first, second] = advisers as [Adviser, Adviser]
  // Sample bills must be added before this runs, or the guidance order gets no bill.
  const bill = bills.find((one) => one.user === user && one.keyword === 'health_advice')
  const question = (price: number, title: string, text: string, images = '') => ({
    adviser: first,
    price,
    title,
    text,
    images,
  })
  const samples: [item: ServiceOrderEntry['item'], minutesAgo: number, more?: Partial<ServiceOrderEntry>][] =
    [
      [first.items[0]!, 40 * 24 * 60, { state: 4 }],
      [second.items[1]!, 18 * 24 * 60, { state: 1, bill }],
      [
        question(
          20,
          '换季时咳嗽加重，需要调整用药吗？',
          '每年秋天都会咳嗽两三周，夜里更明显。现在早晚各吸一次布地奈德福莫特罗，峰流速比上个月低了一些。',
          'images/questions/1.png',
        ),
        3 * 24 * 60,
        { state: 1 },
      ],
      [question(10, '呼气训练后头晕正常吗？', '每次练到第三组就有点头晕，休息几分钟会好。'), 50],
      [question(30, '肺功能报告上的小气道指标偏低', '今年体检发现的，平时没有症状。'), 6],
      [first.items.at(-1)!, 2],
    ]
  for (const [item, minutesAgo, more] of samples) {
    const created = new Date(Date.now() - minutesAgo * MINUTE)
    // Only samples with a third element count as paid. Their state is assigned directly, so the
    // callback that opens a bill isn't run here.
    const paid = more && new Date(created.getTime() + 3 * MINUTE)
    const ordered = 'keyword' in item ? orderService(state, user, item) : order(state, user, item)
    Object.assign(ordered, { created, paid, payType: paid && '微信', ...more })
  }
}
