/*
 * Lists tribes with their advisers, handles joining and leaving, and serves the posts, activities
 * and marks for news within them. A tribe is an adviser's record: its members and its count of
 * news are kept there and changed in place by these routes. One filter decides which posts a
 * viewer may see, and lists and counts both go through it. Visitors are treated as viewer 0. The
 * trend routes come as a pair, one counting what is new and the other marking the same things as
 * seen.
 */
import type { Api } from '../api'
import {
  type Adviser,
  adviceOf,
  type ServiceKeyword,
  tribeBy,
  tribeRecord,
  tribeTags,
} from '../care/advisers'
import { billRecord, latestBill } from '../care/bills'
import { newIn, notice, unreadIn } from '../care/talks'
import { activitiesOf, activityRecord, isAhead } from '../community/activities'
import { memberBy } from '../community/members'
import { authorRecord, communityOf, isHidden, postRecord } from '../community/posts'
import { isAnswered, maySee, questionsOf } from '../community/questions'
import { type Fields, text, wholeNumber } from '../fields'
import { fail, ok, paged } from '../reply'
import type { User } from '../state'

/** Lists of tribes number a bill's states in their own way: 2 applied for, 4 running, 10 locked. */
const billStates: Record<number, number> = { 1: 2, 2: 4, 5: 10 }

/**
 * The numbers under which unread messages are counted; the trend routes use the same 8 and 9.
 */
const talkTypes = { health_advice: 8, report_advice: 9 } as const

/** Tribes, who belongs to them, and what goes on in them. */
export function tribeRoutes(api: Api): void {
  const { state } = api
  const { advisers, bills } = adviceOf(state)
  // One reply object, made once and returned by every route that needs a tribe.
  const missing = fail('部落不存在')
  // A post must be published (state 1), open to this viewer and not hidden from them. Lists and
  // the count on a tribe's row both use this, so they agree.
  const publishedFor = (viewer: number) =>
    communityOf(state).posts.filter(
      (post) => post.state === 1 && maySee(post, viewer) && !isHidden(state, post, viewer),
    )

  // Null without a user, without a bill for this adviser and service, or when the latest bill has
  // status 3.
  const billIn = (adviser: Adviser, user: User | undefined, keyword: ServiceKeyword) => {
    const bill = user && latestBill(state, user, adviser.doctor.userId, keyword)
    if (!bill || bill.status === 3) return null
    // Seconds from now, so a bill ending in 90.4 seconds gives 90. It turns negative once the end
    // has passed, and is 0 for a bill without an end.
    const secondsLeft = bill.endsAt ? Math.round((bill.endsAt.getTime() - Date.now()) / 1000) : 0
    // The bill's own fields come first, so the status below replaces the one in the record: 1 is
    // sent as 2, 2 as 4 and 5 as 10.
    return {
      ...billRecord(state, bill),
      status: billStates[bill.status],
      endtime: secondsLeft,
      session: { unread_user: unreadIn(state, bill.user, talkTypes[keyword], adviser.doctor.userId) },
    }
  }
  const rowOf = (adviser: Adviser, user?: User): Fields => {
    const cheapest = (keyword: ServiceKeyword) => {
      const prices = adviser.items.filter((item) => item.keyword === keyword).map(({ price }) => price)
      // The least of an empty list would be Infinity, so a service that is not offered is priced
      // 0.
      return prices.length ? Math.min(...prices) : 0
    }
    const tribe = tribeRecord(adviser, user)
    // The later keys replace those of the plain record; the user also gets the doctor, who is
    // otherwise only beside it.
    return {
      ...tribe,
      user: { ...(tribe.user as Fields), doctor: tribe.doctor },
      total_updated: user && adviser.members.has(user.id) ? adviser.news : 0,
      content_count: publishedFor(user?.id ?? 0).filter(({ tribe }) => tribe === adviser.tribeId).length,
      service: { report: String(cheapest('report_advice')), health: String(cheapest('health_advice')) },
      bill: {
        report: billIn(adviser, user, 'report_advice'),
        health: billIn(adviser, user, 'health_advice'),
      },
    }
  }

  api.open.get('tribe/app/tribelist', ({ data, user }) => {
    const type = wholeNumber(data.type)
    // Type 1 lists all, 2 those the user has joined, 3 those where the user has a bill not in
    // status 3. Another type lists none, and so do 2 for a visitor and unlisted numbers.
    const isListed = (adviser: Adviser) =>
      type === 1 ||
      (type === 2 && user && adviser.members.has(user.id)) ||
      (type === 3 &&
        bills.some((bill) => bill.user === user && bill.adviser === adviser && bill.status !== 3))
    const rows = advisers.filter(isListed).map((adviser) => rowOf(adviser, user))
    const field = text(data.order_filed)
    // The request names the field of the row to sort by, largest first: for content_count, 5 comes
    // before 2. This must run before paging, or each page would be sorted by itself.
    if (field) rows.sort((one, other) => Number(other[field]) - Number(one[field]))
    return paged(rows, data)
  })

  api.open.get('tribe/tag/getlist', () => ok({ data: tribeTags.map((name, at) => ({ id: at + 1, name })) }))
  api.open.get('tribe/recommendtribelist', ({ data, user }) => {
    // Tags are numbered from 1. Number 0 looks at position -1, finds nothing and so leaves the
    // list unfiltered.
    const tag = tribeTags[wholeNumber(data.tag_id) - 1]
    const found = advisers.filter(({ tags }) => !tag || tags.includes(tag))
    return paged(
      found.map((adviser) => tribeRecord(adviser, user)),
      data,
    )
  })
  api.open.get('tribe/search', ({ data, user }) => {
    const found = advisers.filter(({ title }) => title.includes(text(data.title).trim()))
    return paged(
      found.map((adviser) => tribeRecord(adviser, user)),
      data,
    )
  })

  api.post('tribe/member/add', ({ data, user }) => {
    const adviser = tribeBy(state, data.tribe_id)
    if (!adviser) return missing
    // Members are kept as a set of ids, so joining again changes nothing.
    adviser.members.add(user.id)
    return ok({ task_jifen: 2 })
  })
  api.delete('tribe/member/quit', ({ data, user }) => {
    const adviser = tribeBy(state, data.tribe_id)
    if (!adviser) return missing
    adviser.members.delete(user.id)
    return ok()
  })
  api.get('tribe/member/select', ({ data, user }) => {
    const adviser = tribeBy(state, data.tribe_id)
    if (!adviser) return missing
    const others = [701, 702, 703, 704, 705, 706, 711, 712, 802, 803, 804, 805]
    // The adviser's doctor leads, then come those who joined, then a fixed group from which the
    // doctor is taken out so as not to appear twice.
    const ids = [
      adviser.doctor.userId,
      ...adviser.members,
      ...others.filter((id) => id !== adviser.doctor.userId),
    ]
    // Also drops ids for which no member is found, as their missing nickname counts as no match.
    const found = ids.filter((id) => memberBy(state, id)?.nickname.includes(text(data.name).trim()))
    return paged(
      found.map((id, at) => ({
        id: at + 1,
        tribe_id: adviser.tribeId,
        user: authorRecord(state, id, user.id),
      })),
      data,
    )
  })

  api.open.get('tribe/content/list', ({ data, user = { id: 0 } }) => {
    const adviser = tribeBy(state, data.tribe_id)
    if (!adviser) return missing
    // What a member has looked at is no longer new.
    if (adviser.members.has(user.id)) adviser.news = 0
    // "1,3" becomes [1, 3], and only posts of the types named are listed.
    const types = text(data.type).split(',').map(Number)
    const found = publishedFor(user.id)
      .filter(({ tribe, type }) => tribe === adviser.tribeId && types.includes(type))
      .filter(({ title }) => title.includes(text(data.title).trim()))
    return paged(
      found.map((post) => postRecord(state, post, user)),
      data,
    )
  })

  // Type 1 asks for those still ahead, 0 for all.
  api.open.get('tribe/activity/select', ({ data, user }) => {
    const found = activitiesOf(state).filter(
      (activity) =>
        activity.tribe === wholeNumber(data.tribe_id) && (wholeNumber(data.type) === 0 || isAhead(activity)),
    )
    return paged(
      found.map((activity) => activityRecord(activity, user?.id ?? 0)),
      data,
    )
  })
  const activityBy = (id: unknown) => activitiesOf(state).find((activity) => activity.id === Number(id))
  api.open.get('tribe/activity/info', ({ data, user }) => {
    const activity = activityBy(data.id)
    return activity ? ok(activityRecord(activity, user?.id ?? 0)) : fail('该公告已被删除')
  })
  api.post('tribe/activity/member', ({ data, user }) => {
    const activity = activityBy(data.id)
    // An activity that is unknown and one that is over get the same reply.
    if (!activity || !isAhead(activity)) return fail('活动已结束')
    // A set again, so booking twice takes one place.
    activity.bookedBy.add(user.id)
    return ok()
  })
  api.open.get('tribe/activity/trivialist', ({ data, user = { id: 0 } }) => {
    const about = publishedFor(user.id).filter(({ activity }) => activity === Number(data.activity_id))
    return paged(
      about.map((post) => postRecord(state, post, user)),
      data,
    )
  })

  /** What a mark tells the user of: answers to their questions, and what advisers wrote. */
  const newAnswers = (user: User, tribeId: unknown) =>
    questionsOf(state).filter(
      ({ author, tribe, question }) =>
        author === user.id && tribe === Number(tribeId) && isAnswered(question) && !question.answer!.isKnown,
    )
  // A request without a list counts as an empty one.
  const trends = (data: Fields) => (data.trend_list ?? []) as Fields[]
  api.get('user/trend', ({ data, user }) =>
    ok({
      data: trends(data).map(({ trend_name, tribe_id }) => {
        const adviser = tribeBy(state, tribe_id)
        // Undefined for other names, which sends them to the adviser's news below.
        const talkType = { trend_tribe_health_advice: 8, trend_tribe_report_advice: 9 }[text(trend_name)]
        // Questions are counted without needing an adviser. The two talk kinds need one, and
        // anything else falls to the adviser's news, or 0 for an unknown tribe.
        const count =
          trend_name === 'trend_my_question'
            ? newAnswers(user, tribe_id).length
            : adviser && talkType
              ? newIn(state, user, talkType, adviser.doctor.userId)
              : (adviser?.news ?? 0)
        return { trend_name, trend_count: count }
      }),
    }),
  )
  api.delete('user/trend', ({ data, user }) => {
    for (const { trend_name, tribe_id } of trends(data)) {
      const adviser = tribeBy(state, tribe_id)
      if (trend_name === 'trend_tribe_joined' && adviser) adviser.news = 0
      // Name and number must pair up as in the counting route, or a mark would stay after it was
      // looked at.
      if (trend_name === 'trend_tribe_health_advice') notice(state, user, 8)
      if (trend_name === 'trend_tribe_report_advice') notice(state, user, 9)
      // The filter hands back the stored questions themselves, so setting the flag here makes the
      // next count 0. It lets through only answered ones, which is why the answer can be taken as
      // present.
      if (trend_name === 'trend_my_question')
        for (const { question } of newAnswers(user, tribe_id)) question.answer!.isKnown = true
    }
    return ok()
  })
}
