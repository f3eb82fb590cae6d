/*
 * Serves the market of advisers: browsing and searching them, their items with the check before
 * buying, the order itself, reviews, and two pages that explain the services. The advisers and
 * bills are taken from the state once, and the handlers read those same arrays at every request,
 * so changes must be made in place to be seen. A purchase goes from item-info, which says whether
 * it's allowed, to item-purchase, which makes the order and returns its number.
 */
import { localTime } from '../../../src/platform/dates'
import type { Api } from '../../api'
import {
  type Adviser,
  adviceOf,
  adviserBy,
  itemBy,
  itemRecord,
  reviewTags,
  tribeBy,
  tribeRecord,
} from '../../care/advisers'
import { orderService } from '../../care/orders'
import { text, wholeNumber } from '../../fields'
import { webPage } from '../../media/webPages'
import { fail, ok, paged } from '../../reply'
import type { User } from '../../state'

/** Who sells advice, what they sell, and what users said of it. */
export function adviserRoutes(api: Api): void {
  const { state } = api
  const { advisers, bills } = adviceOf(state)
  // The sample account has belonged to one of the tribes for long.
  for (const user of state.users) advisers[0]?.members.add(user.id)

  // An empty keyword keeps all items; otherwise just those of the one service are listed.
  const entry = (adviser: Adviser, user?: User, keyword = '') => ({
    tribe: tribeRecord(adviser, user),
    item_list: adviser.items.filter((item) => !keyword || item.keyword === keyword).map(itemRecord),
  })
  // Belonging to the tribe is enough, and so is a bill in whatever status, even one that's over.
  // Guests know nobody.
  const knows = (user: User | undefined, adviser: Adviser) =>
    !!user &&
    (adviser.members.has(user.id) || bills.some((bill) => bill.user === user && bill.adviser === adviser))

  // This list and the recommended one split the advisers by the same question, so an adviser is in
  // exactly one of them. A guest finds everybody under recommend.
  api.open.get('thirdproduct/tribe-user/often-used', ({ user }) =>
    ok({ data: advisers.filter((adviser) => knows(user, adviser)).map((adviser) => entry(adviser, user)) }),
  )
  api.open.get('thirdproduct/tribe-user/recommend', ({ user }) =>
    ok({ data: advisers.filter((adviser) => !knows(user, adviser)).map((adviser) => entry(adviser, user)) }),
  )

  api.open.get('thirdproduct/tribe-user/search-tribe', ({ data, user }) => {
    const keyword = text(data.service_keyword)
    const word = text(data.search_keyword).trim()
    // An adviser must sell the service asked for and have the word in the title, introduction,
    // doctor's name or a tag. An empty word is part of each text, so it leaves the choice to the
    // service.
    const found = advisers.filter(
      ({ title, introduce, doctor, tags, items }) =>
        items.some((item) => item.keyword === keyword) &&
        [title, introduce, doctor.name, ...tags].some((name) => name.includes(word)),
    )
    return ok({ data: found.map((adviser) => entry(adviser, user, keyword)) })
  })

  api.open.get('thirdproduct/tribe-user/item-list', ({ data }) => {
    const adviser = tribeBy(state, data.tribe_id)
    // No user is passed, because the tribe's part of the entry is dropped and the items don't
    // depend on one.
    return adviser
      ? ok({ data: entry(adviser, undefined, text(data.service_keyword)).item_list })
      : fail('部落不存在')
  })

  // Guidance can be bought anew once it's over, readings at any time.
  api.get('thirdproduct/tribe-user/item-info', ({ data, user }) => {
    const item = itemBy(state, data.tribe_item_id)
    if (!item) return fail('该服务已下架')
    // Looks for a bill of this user with the same adviser and service that isn't in status 3.
    // Guidance from another adviser doesn't stand in the way.
    const runs = bills.some(
      (bill) =>
        bill.user === user &&
        bill.adviser === item.adviser &&
        bill.keyword === item.keyword &&
        bill.status !== 3,
    )
    const isRefused = runs && item.keyword === 'health_advice'
    return ok({
      allow_purchase: isRefused ? 0 : 1,
      deny_msg: isRefused ? '您已开通该顾问的健康指导，到期后可再次购买' : '',
      service_keyword: item.keyword,
    })
  })

  api.post('thirdproduct/tribe-user/item-purchase', ({ data, user }) => {
    const item = itemBy(state, data.tribe_item_id)
    if (!item) return fail('该服务已下架')
    return ok({ order_no: orderService(state, user, item).orderNo })
  })

  api.open.get('thirdproduct/tribe-user/comment-list', ({ data }) => {
    // An unknown tribe gives an empty page, not a failure.
    const reviews = tribeBy(state, data.tribe_id)?.reviews ?? []
    return paged(
      reviews.map(({ user, score, time, content }) => ({
        user,
        score,
        create_time_format: localTime(time).slice(0, 10),
        pinglun: content,
      })),
      data,
    )
  })

  api.open.get('thirdproduct/tribe-user/comment-tag-list', ({ data }) => {
    // The tribe id is tried first, then the doctor's. If neither is found, the empty object lets
    // the default apply, and all tags are listed with a count of 0. Two reviews with the tags [1,
    // 2] and [2] count 1 for tag 1 and 2 for tag 2.
    const { reviews = [] } = tribeBy(state, data.tribe_id) ?? adviserBy(state, data.doctor_id) ?? {}
    return ok({
      data: reviewTags.map(({ id, name }) => ({
        tag_id: id,
        tag_name: name,
        use_count: reviews.filter(({ tags }) => tags.includes(id)).length,
      })),
    })
  })

  // Type 1 asks for the page about guidance; other values get the one about readings.
  api.open.get('thirdproduct/healthadvice/description', ({ data }) =>
    wholeNumber(data.type) === 1
      ? webPage(
          '健康指导服务说明',
          `<h2>顾问陪您管理呼吸</h2>
<p>购买后，顾问会在服务期内查看您的训练、测试和气道廓清报告，每天为您解答。</p>
<h3>服务流程</h3>
<ol><li>选择天数并支付。</li><li>顾问审核您的申请。</li><li>审核通过后开始计时，可随时发送文字、语音和图片。</li></ol>
<h3>温馨提示</h3>
<p>顾问的建议不能代替就医。气喘加重时请立即就诊。</p>`,
        )
      : webPage(
          '报告解读服务说明',
          `<h2>看懂您的肺功能报告</h2>
<p>把测试报告发给顾问，顾问会逐项说明指标的含义，并给出训练建议。</p>
<h3>服务流程</h3>
<ol><li>选择次数并支付。</li><li>在聊天中发送一份报告。</li><li>顾问在24小时内回复，逾期未回复不扣次数。</li></ol>`,
        ),
  )
}
