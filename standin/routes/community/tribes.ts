/*
 * Finds tribes by tag, title or the user's ties to them, and lets users join, leave and see who
 * belongs. Lists start from the shared advisers, as each tribe is an adviser with a set of
 * members. The user's own list needs rowOf, which adds prices, bills and news to the plain record;
 * the other lists do with tribeRecord. Membership is changed in the adviser's set, so the next
 * list shows it.
 */
import type { Api } from '../../api'
import {
  type Adviser,
  adviceOf,
  type ServiceKeyword,
  tribeBy,
  tribeRecord,
  tribeTags,
} from '../../care/advisers'
import { tribeListBill } from '../../care/bills'
import { memberBy } from '../../community/members'
import { authorRecord, publishedFor } from '../../community/posts'
import { type Fields, text, wholeNumber } from '../../fields'
import { taskDone } from '../../points/tasks'
import { fail, ok, paged } from '../../reply'
import type { User } from '../../state'

/** Who belongs to every tribe, besides its owner and the users who have joined. */
const regulars = [701, 702, 703, 704, 705, 706, 711, 712, 802, 803, 804, 805]

/** Finding tribes, and belonging to them. */
export function tribeRoutes({ get, post, delete: remove, open, state }: Api): void {
  // Taken once when the routes are set up. Later changes show only if they are made to these same
  // arrays; replacing one in the state would leave the handlers with the old one.
  const { advisers, bills } = adviceOf(state)
  const missing = fail('部落不存在')
  const found = (isFound: (adviser: Adviser) => boolean, data: Fields, user?: User) =>
    paged(
      advisers.filter(isFound).map((adviser) => tribeRecord(adviser, user)),
      data,
    )

  /** With the two services, and how the user stands with them. */
  function rowOf(adviser: Adviser, user?: User): Fields {
    const { tribeId, items, members, news } = adviser
    // The lowest price among the items of a service, as a string: 30 and 19.9 give '19.9'. Without
    // items it is '0', since Math.min of nothing would be Infinity.
    const price = (keyword: ServiceKeyword) => {
      const prices = items.filter((item) => item.keyword === keyword).map((item) => item.price)
      return String(prices.length ? Math.min(...prices) : 0)
    }
    const bill = (keyword: ServiceKeyword) => (user ? tribeListBill(state, user, adviser, keyword) : null)
    const record = tribeRecord(adviser, user)
    // News counts only for members, so visitors and users who haven't joined see 0. The doctor is
    // repeated inside user, besides standing in the record itself.
    return {
      ...record,
      user: { ...(record.user as Fields), doctor: record.doctor },
      total_updated: user && members.has(user.id) ? news : 0,
      content_count: publishedFor(state, user ?? { id: 0 }).filter(({ tribe }) => tribe === tribeId).length,
      service: { report: price('report_advice'), health: price('health_advice') },
      bill: { report: bill('report_advice'), health: bill('health_advice') },
    }
  }

  // Type 1 asks for all, 2 for those that the user has joined, 3 for those whose services they have.
  open.get('tribe/app/tribelist', ({ data, user }) => {
    const type = wholeNumber(data.type)
    const isListed = (adviser: Adviser) => {
      // A visitor has neither joined nor bought anything, so types other than 1 give them an empty
      // list.
      if (type === 1 || !user) return type === 1
      if (type === 2) return adviser.members.has(user.id)
      // Bills with status 3 don't count, and one other bill with this adviser is enough.
      return bills.some((bill) => bill.user === user && bill.adviser === adviser && bill.status !== 3)
    }
    const rows = advisers.filter(isListed).map((adviser) => rowOf(adviser, user))
    const field = text(data.order_filed)
    // Highest first, compared as numbers, so the field named must hold one. The rows are a new
    // array and the advisers keep their order.
    if (field) rows.sort((one, other) => Number(other[field]) - Number(one[field]))
    return paged(rows, data)
  })

  open.get('tribe/tag/getlist', () => ok({ data: tribeTags.map((name, at) => ({ id: at + 1, name })) }))
  open.get('tribe/recommendtribelist', ({ data, user }) => {
    // Tag ids start at 1. An id of 0 or past the end finds no tag, and then every tribe is listed.
    const tag = tribeTags[wholeNumber(data.tag_id) - 1]
    return found(({ tags }) => !tag || tags.includes(tag), data, user)
  })
  open.get('tribe/search', ({ data, user }) =>
    found(({ title }) => title.includes(text(data.title).trim()), data, user),
  )

  post('tribe/member/add', ({ data, user }) => {
    const adviser = tribeBy(state, data.tribe_id)
    if (!adviser) return missing
    adviser.members.add(user.id)
    return ok(taskDone(user, '加入部落'))
  })
  remove('tribe/member/quit', ({ data, user }) => {
    const adviser = tribeBy(state, data.tribe_id)
    if (!adviser) return missing
    adviser.members.delete(user.id)
    return ok()
  })
  get('tribe/member/select', ({ data, user }) => {
    const adviser = tribeBy(state, data.tribe_id)
    if (!adviser) return missing
    // The set drops repeats: somebody who has joined and is also a regular appears once. The owner
    // comes first.
    const ids = new Set([adviser.doctor.userId, ...adviser.members, ...regulars])
    // An id without a member gives undefined here and drops out.
    const named = [...ids].filter((id) => memberBy(state, id)?.nickname.includes(text(data.name).trim()))
    // The id is the position in this result, so it changes with the name searched for and can't
    // identify a member.
    return paged(
      named.map((id, at) => ({
        id: at + 1,
        tribe_id: adviser.tribeId,
        user: authorRecord(state, id, user.id),
      })),
      data,
    )
  })
}
