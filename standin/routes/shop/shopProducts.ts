/*
 * Serves the catalogue and the reviews written about it. Most routes are open to visitors; a known
 * user's first look at the list also pays beans, remembered by user id while these routes live.
 * Reviews go into the shop's shared comment list, newest first, and the count and list routes read
 * them back from there by product. A separate function turns a product id into a redirect into the
 * app.
 */
import { localTime } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { changeBeans } from '../../beans'
import { text, wholeNumber } from '../../fields'
import { taskDone } from '../../points/tasks'
import { fail, ok, paged } from '../../reply'
import { descriptionOf, productBy, productRecord, products } from '../../shop/catalogue'
import { orderBy } from '../../shop/orders'
import { type ProductComment, shopOf } from '../../shop/shop'

/** What it earns to look around. */
const BROWSING = 2

/**
 * The numbers are what a comment stores, and the names become the keys of the counts.
 */
const levels = { good: 1, general: 2, poor: 3 }

/** What the shop sells, and what buyers say of it. */
export function shopProductRoutes({ get, post, open, state }: Api): void {
  const rewarded = new Set<number>()

  /** The first look around earns beans. One record is broken. */
  open.get('veridaza/product/list', ({ data, user }) => {
    const records = products.map((product) => productRecord(product))
    // Goes into the fifth place of a freshly mapped array, so the catalogue itself stays whole. It
    // has nothing but an id.
    records.splice(4, 0, { id: '坏的记录' })
    // Without a user there is nobody to credit, so visitors get the list with an empty reward.
    const isFirst = user !== undefined && !rewarded.has(user.id)
    if (!isFirst) return paged(records, data, { reward: {} })
    rewarded.add(user.id)
    changeBeans(user, BROWSING, '浏览商城')
    return paged(records, data, { reward: { jifen: BROWSING, ...taskDone(user, '浏览商城') } })
  })

  open.get('veridaza/product/details', ({ data }) => {
    // An alias, when sent, decides alone; the id is then not looked at.
    const product = data.alias ? products.find(({ alias }) => alias === data.alias) : productBy(data.id)
    return product ? ok(productRecord(product, { description: descriptionOf(product) })) : fail('商品已下架')
  })

  const commentsOn = (id: unknown) =>
    shopOf(state).comments.filter(({ product }) => product.id === Number(id))

  open.get('veridaza/mirtshopcomment/getshopcommentnum', ({ data }) => {
    const comments = commentsOn(data.product_id)
    // With two good comments and one poor one the reply is all 3, good 2, general 0, poor 1.
    const counts = Object.entries(levels).map(([name, level]) => [
      name,
      comments.filter((one) => one.level === level).length,
    ])
    return ok({ all: comments.length, ...Object.fromEntries(counts) })
  })

  open.get('veridaza/mirtshopcomment/getshopcomment', ({ data }) => {
    const level = wholeNumber(data.level)
    // Level 0 stands for no filter, as no comment level in the table has that number.
    const found = commentsOn(data.product_id).filter((one) => !level || one.level === level)
    return paged(found.map(commentRecord), data)
  })

  post('veridaza/mirtshopcomment/shopcomment', ({ data, user }) => {
    const reviews = data.shopcomment as Record<string, unknown>[]
    for (const { id, content, level, images } of reviews) {
      // Only lines from this user's orders are searched, so a review needs a purchase. The id is
      // compared without conversion and must have the same type as the stored one.
      const line = shopOf(state)
        .orders.flatMap((order) => (order.user === user ? order.lines : []))
        .find((one) => one.id === id)
      // A line can exist without a product, and a comment could not be attached to it.
      if (!line?.product) return fail('订单不存在')
      line.isReviewed = true
      shopOf(state).comments.unshift({
        product: line.product,
        user: { name: user.profile.nickname, avatar: user.profile.avatar },
        content: text(content),
        level: wholeNumber(level, 1),
        images: text(images),
        time: new Date(),
      })
    }
    return ok()
  })

  post('user/integral/share', () => ok())

  /** Those who buy the trainer get something more. */
  get('veridaza/order/getorderreward', ({ data, user }) => {
    const order = orderBy(state, user, data.order_no)
    // Needs both state 4 and a line with product 501; an unknown order simply gives no alert.
    const isRewarded = order?.state === 4 && order.lines.some(({ product }) => product?.id === 501)
    return ok({
      is_alert: isRewarded ? 1 : 0,
      title: '恭喜您获得专属训练营名额',
      content: '添加客服微信，领取七天呼吸训练营',
      qr_code: 'images/qr/service.png',
      wechat: 'ombrix-service',
    })
  })
}

/**
 * As a map callback this gets the position in the filtered list as the id, so one comment can have
 * different ids under different filters. The reply takes the negative, such as -3 for 3, to stay
 * apart.
 */
function commentRecord({ user, content, level, images, time, reply }: ProductComment, id: number) {
  // An empty name is sent as null.
  const users = { name: user.name || null, avatar: user.avatar }
  return {
    id,
    content,
    level,
    images,
    date: localTime(time),
    users,
    reply: reply ? [{ id: -id, content: reply, users: { name: 'Ombrix商城' } }] : [],
  }
}

/** What a product's QR code names: the way to the product in the app. */
export function miniProgram(id: string): Response {
  // Encoded because the JSON's quotes and braces would not survive in a query. For "501" it reads
  // {"type":135,"item_id":"501"} before encoding.
  const message = encodeURIComponent(JSON.stringify({ type: 135, item_id: id }))
  return new Response(null, { status: 302, headers: { location: `/?extmsg=${message}` } })
}
