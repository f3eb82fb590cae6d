/*
 * Shows members with their counts, and keeps the follows between them and what a user has hidden.
 * Follows are records with from, to and time in one shared list: countsOf counts them, relations
 * reads them from either end, and focussave and focuscancel add and remove them. Both profile
 * requests build on authorRecord and countsOf but name their fields differently.
 */
import { localTime } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { adviserBy } from '../../care/advisers'
import { memberBy } from '../../community/members'
import { authorRecord, communityOf, follows } from '../../community/posts'
import { tellReaction } from '../../community/reactions'
import { text, wholeNumber } from '../../fields'
import { taskDone } from '../../points/tasks'
import { fail, ok, paged } from '../../reply'

/** People of the community: who they are, and who follows whom. */
export function memberRoutes(api: Api): void {
  const { state } = api
  // One reply object serves several handlers, so none of them may alter it.
  const nobody = fail('该用户不存在')

  const countsOf = (id: number) => {
    const { posts, follows: all } = communityOf(state)
    // Only posts in state 1 count, so praise for the author's other posts is left out of the sums
    // below. A post praised by 3 users with a morePraise of 40 adds 43.
    const own = posts.filter((post) => post.author === id && post.state === 1)
    return {
      articles: own.filter(({ type }) => type === 1).length,
      videos: own.filter(({ type }) => type === 2).length,
      fans: all.filter(({ to }) => to === id).length,
      followed: all.filter(({ from }) => from === id).length,
      praise: own.reduce((sum, { praisedBy, morePraise }) => sum + praisedBy.size + morePraise, 0),
      kept: own.reduce((sum, { keptBy }) => sum + keptBy.size, 0),
    }
  }

  api.get('social/home/user-detail', ({ data, user }) => {
    const member = memberBy(state, data.uid)
    if (!member) return nobody
    const counts = countsOf(member.id)
    const record = authorRecord(state, member.id, user.id)
    return ok({
      ...record,
      username: member.name,
      is_focus: record.isfocus,
      is_blacklist: 0,
      content_num: counts.articles + counts.videos,
      article_num: counts.articles,
      video_num: counts.videos,
      be_focused_num: counts.fans,
      focus_num: counts.followed,
      be_praised_num: counts.praise,
      be_collected_num: counts.kept,
      collect_num: 0,
    })
  })

  api.post('social/home-page', ({ data, user }) => {
    const member = memberBy(state, data.uid)
    if (!member) return nobody
    const { fans, followed, praise } = countsOf(member.id)
    const record = authorRecord(state, member.id, user.id)
    // Undefined for a member who leads no tribe; then trbe_id and isJoinTribe are 0 and the
    // doctor's tribe is null.
    const led = adviserBy(state, member.id)
    const doctor = record.doctor as object | null
    // Mind the names: focus_count holds the fans here, while focus_num in user-detail holds those
    // whom the member follows.
    return ok({
      ...record,
      role: member.role,
      renzheng: member.role === 2 ? 1 : 0,
      isFocus: record.isfocus,
      focus_count: fans,
      coverfocus_count: followed,
      zannum_count: praise,
      trbe_id: led?.tribeId ?? 0,
      isJoinTribe: led?.members.has(user.id) ? 1 : 0,
      doctor: doctor && { ...doctor, tribe: led ? { id: led.tribeId, title: led.title } : null },
    })
  })

  // The two lists differ in which end must be the user: from for those they follow, to for their
  // fans. Only the second one is paged.
  api.get('social/focus/getfocuslist', ({ user }) => ok({ data: relations(user.id, 'from', 'to') }))
  api.get('social/focus/getbefocuslist', ({ data, user }) => paged(relations(user.id, 'to', 'from'), data))

  /** On the user's own side of a follow stands the user, on the other one who is shown. */
  const relations = (userId: number, own: 'from' | 'to', other: 'from' | 'to') =>
    communityOf(state)
      .follows.filter((follow) => follow[own] === userId)
      .map(({ from, to, time }, at) => {
        const shown = other === 'from' ? from : to
        // Overrides the isfocus of the author record: in these lists it is 1 only when both follow
        // each other. If 5 follows 9 but 9 doesn't follow 5, it is 0.
        const isMutual = follows(state, userId, shown) && follows(state, shown, userId)
        return {
          id: at + 1,
          user_id: from,
          focus_uid: to,
          is_focus: 1,
          add_time: localTime(time),
          focusUser: { ...authorRecord(state, shown, userId), isfocus: isMutual ? 1 : 0 },
        }
      })

  api.post('social/focus/focussave', ({ data, user }) => {
    const to = wholeNumber(data.focus_uid)
    if (!memberBy(state, to)) return nobody
    if (to === user.id) return fail('不能关注自己')
    const { follows: all } = communityOf(state)
    // Following again succeeds but ends here, so there is no second record, no second news and no
    // task done twice.
    if (follows(state, user.id, to)) return ok()
    all.unshift({ from: user.id, to, time: new Date() })
    tellReaction(state, user, to, 'fans')
    return ok(taskDone(user, '关注用户'))
  })
  api.post('social/focus/focuscancel', ({ data, user }) => {
    const community = communityOf(state)
    // This puts a new array in place of the old one, so follows has to be read from the community
    // on each request and not kept in a variable outside the handlers.
    community.follows = community.follows.filter(
      ({ from, to }) => from !== user.id || to !== wholeNumber(data.focus_uid),
    )
    return ok()
  })

  // Type 1 takes an author from the user's sight, 2 a single item.
  api.post('social/home/blacklistaction', ({ data, user }) => {
    const id = wholeNumber(data.id)
    // Any type other than 1 hides a single item.
    const what = text(data.type) === '1' ? { author: id } : { post: id }
    communityOf(state).hidden.push({ from: user.id, ...what })
    return ok()
  })
}
