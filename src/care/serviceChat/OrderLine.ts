import { apiGet, asObject } from '../../api'
import { fullImageUrl } from '../../api/imageUrl'
import { looseRecord, record, textForm } from '../../api/read'

/** What the first line of a shop's order says. */
export interface OrderLine {
  text: string
  /** The full address of its picture, if there is one. */
  picture?: string
}

const Goods = looseRecord(
  record({
    title: textForm.or(''),
    images: looseRecord(record({ images0: looseRecord(record({ image: textForm })) })),
  }),
)

const Line = record({ count: textForm.or(''), veridazaItem: Goods, veridazaVirtualItem: Goods })

/** Goods that were paid with points have another record than the rest of the shop's. */
const FOR_POINTS = 4

export async function fetchOrderLine(orderNo: string, signal: AbortSignal): Promise<OrderLine> {
  const reply = await apiGet('veridaza/order/orderxq', { order_no: orderNo }, { signal })
  const { order_type, orederitems } = asObject(reply.orThrow()) ?? {}
  const { count, veridazaItem, veridazaVirtualItem } = Line.fromJson(
    Array.isArray(orederitems) ? orederitems[0] : undefined,
  )
  const goods = Number(order_type) === FOR_POINTS ? veridazaVirtualItem : veridazaItem
  const picture = goods?.images?.images0?.image
  return {
    text: `${goods?.title ?? ''} x${count}`,
    picture: picture && fullImageUrl(picture, { small: true }),
  }
}
