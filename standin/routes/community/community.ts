/*
 * Serves the feeds, topics, tags and suggested authors, and answers complaints without storing
 * them. The feeds share published, which takes what publishedFor gives for the user, narrows it
 * with the feed's own condition and turns it into records; paged then cuts out what was asked for.
 * Topic and tag ids are positions in their lists plus one.
 */
import type { Api } from '../../api'
import { doctorRecord, doctors } from '../../care/doctors'
import {
  authorRecord,
  follows,
  type Post,
  postRecord,
  publishedFor,
  tagRecord,
  topicRecord,
} from '../../community/posts'
import { tags, topics } from '../../community/topics'
import { type Fields, text, wholeNumber } from '../../fields'
import { fail, ok, paged } from '../../reply'
import type { User } from '../../state'

/**
 * Takes the user's place in published when nobody is logged in.
 */
const stranger = { id: 0 }

/** Feeds, topics and tags of what users write for each other, and complaints about it. Who only reads needs no login. */
export function communityRoutes({ get, post, open, state }: Api): void {
  // Items of scope 3 and those that belong to a question stay out of these feeds, whatever
  // isListed says.
  const published = (user: Pick<User, 'id'> = stranger, isListed: (item: Post) => boolean = () => true) =>
    publishedFor(state, user)
      .filter((item) => item.scope !== 3 && !item.question && isListed(item))
      .map((item) => postRecord(state, item, user))

  open.get('social/home/excellent-list', ({ data, user }) => {
    // The array is fresh from map, so the extra record doesn't reach the state. It goes in at
    // index 3 as a copy of the fourth item, or at the end with nothing but its id when there are
    // fewer than four.
    const items = published(user)
    // Something is wrong with one of them.
    items.splice(3, 0, { ...items[3], id: 'unreadable' })
    return paged(items, data)
  })
  get('social/home/focus-list', ({ data, user }) =>
    paged(
      published(user, ({ author }) => follows(state, user.id, author)),
      data,
    ),
  )
  open.get('social/home/tagsummarylist', ({ data, user }) =>
    paged(
      published(user, (item) => item.tags.includes(wholeNumber(data.tag_id))),
      data,
    ),
  )
  // Key 1 has the most praised ones first, 2 the newest.
  open.get('social/topicdetail/contentlist', ({ data, user }) => {
    const items = published(user, ({ topic }) => topic === wholeNumber(data.id))
    const praise = (item: Fields) => wholeNumber(item.community_praises_count)
    // The sort is stable, so items with equal praise keep the order they had.
    return paged(wholeNumber(data.key) === 1 ? items.sort((a, b) => praise(b) - praise(a)) : items, data)
  })

  get('social/home/getuserindex', () =>
    ok({
      doctor_num: doctors.length,
      doctor_recommend_list: doctors.slice(2, 6).map(doctorRecord),
      advertising: [],
    }),
  )
  get('social/focus/recommendlist', ({ user }) => {
    // Authors whom the user already follows drop out, so either list can come back empty.
    const notFollowed = (ids: number[]) => ids.filter((id) => !follows(state, user.id, id))
    const record = (id: number) => authorRecord(state, id, user.id)
    return ok({
      recommend: notFollowed([801, 704]).map((id) => ({ id, user: record(id) })),
      system: notFollowed([803, 705]).map(record),
    })
  })

  const allTopics = () => topics.map((_, at) => topicRecord(at + 1))
  open.get('social/home/topiclist', () => ok(allTopics()))
  get('social/content/topiclist', () => ok({ data: allTopics() }))
  open.get('social/content/topicdetail', ({ data }) => {
    const id = wholeNumber(data.id)
    // Id 0 looks up index -1, finds nothing and is refused like an id past the end.
    return topics[id - 1] ? ok(topicRecord(id)) : fail('该话题已结束')
  })
  get('social/home/contenttaglist', () => ok(tags.map((_, at) => tagRecord(at + 1))))

  for (const path of ['social/content/complaint', 'social/pinglun/complaint']) {
    post(path, ({ data }) => (text(data.why) || text(data.content) ? ok() : fail('举报原因请描述')))
  }
}
