/*
 * Lets a user sign in for beans, see what has moved them, look through tasks, and draw and claim
 * prizes. Signing in books its beans under a title, and the detail route lists the booked changes.
 * A prize takes two steps: the draw brings a win, and a later claim with an address turns it into
 * an order. Wins belong to the shared state, whereas the days of signing in are held in memory
 * here.
 */
import { localDate } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { beanChangesOf, changeBeans } from '../../beans'
import { wholeNumber } from '../../fields'
import { claim, draw, poolRecords, prizeRecord, winBy, winRecord, winsOf } from '../../points/draws'
import { tasksOf } from '../../points/tasks'
import { fail, ok, paged } from '../../reply'
import { pointsRecord } from '../../shop/catalogue'
import { orderPoints } from '../../shop/orders'
import { addressBy } from '../../shop/shop'
import type { User } from '../../state'

/** What signing in earns each day. */
const SIGN_IN = 5

/** Where beans come from: signing in, tasks and the lucky draw. */
export function pointsCentreRoutes({ get, post, state }: Api): void {
  // Holds the last day on which each user signed in, so a new date ends it without any reset. The
  // key is the user object itself, so requests must come with the same object, not a copy.
  const signedOn = new WeakMap<User, string>()
  const isSigned = (user: User) => signedOn.get(user) === localDate()

  get('user/integral/issgin', ({ user }) => ok(isSigned(user) ? { add_date: localDate() } : null))
  get('user/integral/info', () => ok({ num: SIGN_IN }))
  get('user/integral/vipsign', ({ user }) => {
    if (isSigned(user)) return fail('今天已签到')
    signedOn.set(user, localDate())
    // The conversion matters if the count is held as text: "4" becomes 5, where a plain + 1 would
    // make "41".
    user.profile.qiandao = Number(user.profile.qiandao) + 1
    changeBeans(user, SIGN_IN, '签到')
    return ok(null, '签到成功')
  })

  get('user/integral/detail', ({ data, user }) =>
    paged(
      beanChangesOf(user).map(({ title, amount, time, isTask }) => ({
        gjz: title,
        add_date: time,
        jifen: amount,
        type: isTask ? 2 : 1,
      })),
      data,
    ),
  )

  // What is still to be done comes first.
  get('user/task/list', ({ user }) => {
    // False counts as 0 and true as 1, so open tasks lead. The sort is stable and keeps the order
    // within both groups.
    const tasks = tasksOf(user).sort((a, b) => Number(a.isDone) - Number(b.isDone))
    return ok({
      data: tasks.map(({ id, type, describe, option, num, reward, times, isDone }) => ({
        id,
        type,
        task_type: 1,
        describe,
        option,
        status: '1',
        attr: { num, reward },
        completed_num: times,
        iscomplete: isDone ? 1 : 0,
      })),
    })
  })
  get('user/task/completelist', ({ user }) =>
    ok({
      data: tasksOf(user)
        .filter(({ isDone }) => isDone)
        .map(({ id, describe, num, reward }) => ({ id, task: { id, describe }, attr: { num, reward } })),
    }),
  )

  // A request can have the pool in pages or, with is_page at 0, all at once.
  get('veridaza/luckydraw/getpoollist', ({ data }) =>
    wholeNumber(data.is_page) ? paged(poolRecords(), data) : ok({ data: poolRecords() }),
  )
  get('veridaza/luckydraw/prizelist', ({ data, user }) => {
    // With all at 1 everybody's wins are shown; any other number leaves the user's own.
    const wins = winsOf(state).filter(({ userId }) => wholeNumber(data.all) === 1 || userId === user.id)
    return paged(
      wins.map((win) => winRecord(state, win)),
      data,
      { task_complete_times: 0 },
    )
  })
  post('veridaza/luckydraw/luckydraw', ({ user }) => {
    const prize = draw(state, user)
    return prize ? ok(prizeRecord(prize)) : fail('呼吸豆不足')
  })
  post('veridaza/luckydraw/notice', ({ data, user }) => {
    user.profile.luck_draw_notice = wholeNumber(data.status)
    return ok()
  })

  get('veridaza/ordervirtual/createluckydraworder', ({ data, user }) => {
    // An unknown record and a prize without an item both end as undefined here and are refused
    // alike.
    const item = winBy(state, user, data.record_id)?.prize.item
    return item ? ok({ total: 0, shoplist: [pointsRecord(item)] }) : fail('未找到该奖品')
  })
  post('veridaza/ordervirtual/orderluckydrawsubmit', ({ data, user }) => {
    const win = winBy(state, user, data.record_id)
    const address = addressBy(state, user, data.address_id)
    // The checks come before anything is changed, so a request without a valid address leaves the
    // win unclaimed and can be repeated with one.
    if (!win?.prize.item) return fail('未找到该奖品')
    if (win.isClaimed) return fail('该奖品已领取')
    if (!address) return fail('请选择收货地址')
    claim(state, user, win)
    // The client gets the order number, by which it can then look up the order.
    return ok(orderPoints(state, user, win.prize.item, address).orderNo)
  })
}
