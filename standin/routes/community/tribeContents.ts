/*
 * Lists what is written in a tribe and its activities, and books places in them. Posts pass
 * through published, which starts from what publishedFor gives for the user; activities are
 * filtered by tribe and time and come with how the user stands with them. All but booking are open
 * to visitors, who count as user 0.
 */
import type { Api } from '../../api'
import { tribeBy } from '../../care/advisers'
import { activitiesOf, activityRecord, isAhead } from '../../community/activities'
import { type Post, postRecord, publishedFor } from '../../community/posts'
import { type Fields, text, wholeNumber } from '../../fields'
import { fail, ok, paged } from '../../reply'
import type { User } from '../../state'

const stranger = { id: 0 }

/** What is written in tribes, and what they do together. */
export function tribeContentRoutes({ post, open, state }: Api): void {
  const published = (isFound: (item: Post) => boolean, data: Fields, user: Pick<User, 'id'> = stranger) =>
    paged(
      publishedFor(state, user)
        .filter(isFound)
        .map((item) => postRecord(state, item, user)),
      data,
    )

  open.get('tribe/content/list', ({ data, user }) => {
    const tribeId = tribeBy(state, data.tribe_id)?.tribeId
    if (!tribeId) return fail('部落不存在')
    const types = text(data.type).split(',').map(Number)
    // A blank title leaves an empty word, which every title includes, so the search then narrows
    // nothing.
    const word = text(data.title).trim()
    // The type has to be among those listed: '1,3' lets through types 1 and 3 but not 2.
    const isFound = ({ tribe, type, title }: Post) =>
      tribe === tribeId && types.includes(type) && title.includes(word)
    return published(isFound, data, user)
  })
  open.get('tribe/activity/trivialist', ({ data, user }) =>
    published(({ activity }) => activity === Number(data.activity_id), data, user),
  )

  // Type 1 asks for those still ahead, 0 for all.
  open.get('tribe/activity/select', ({ data, user = stranger }) => {
    // Any type other than 0 leaves only those still ahead.
    const isListed = wholeNumber(data.type) === 0 ? () => true : isAhead
    const activities = activitiesOf(state).filter(({ tribe }) => tribe === wholeNumber(data.tribe_id))
    return paged(
      activities.filter(isListed).map((activity) => activityRecord(activity, user.id)),
      data,
    )
  })
  const activityBy = (id: unknown) => activitiesOf(state).find((activity) => activity.id === Number(id))
  open.get('tribe/activity/info', ({ data, user = stranger }) => {
    const activity = activityBy(data.id)
    return activity ? ok(activityRecord(activity, user.id)) : fail('该公告已被删除')
  })
  post('tribe/activity/member', ({ data, user }) => {
    const activity = activityBy(data.id)
    // An unknown activity and one that is over get the same refusal, and nobody is booked.
    if (!activity || !isAhead(activity)) return fail('活动已结束')
    activity.bookedBy.add(user.id)
    return ok()
  })
}
