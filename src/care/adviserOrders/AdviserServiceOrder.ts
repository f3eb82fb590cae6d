import type { JsonObject } from '../../api'
import { integer, looseRecord, number, type RecordOf, record, text, textForm } from '../../api/read'
import { payableUntil } from '../../payment'
import { TribeInfo } from '../tribes/TribeInfo'

const Article = record({
  title: text,
  introtext: text,
  /** Paths of pictures, joined by commas. */
  img: text,
})

const fields = record({
  order_no: text.or(''),
  title: text,
  price: number,
  /** See `orderView`. */
  state: integer,
  order_type: integer,
  post_date: text,
  pay_date: text,
  pay_type: text,
  /** The time left to pay: "1小时30分钟", or "0" once it's too late. */
  endtime: text,
  /** The same for the page on which it's paid. */
  pay_timeout: textForm.or('0分钟'),
  healthadvice_start_time: text.or('0'),
  healthadvice_end_time: text.or('0'),
  /** For so many seconds the adviser may still look at the request. */
  healthadvice_audit_time: integer.or(0),
  question: looseRecord(record({ reward: number, content: looseRecord(Article) })),
  tribe: looseRecord(TribeInfo),
})

/** Something ordered from an adviser: a service, or the answer to a question. */
export interface AdviserServiceOrder extends RecordOf<typeof fields> {
  /** Its deadlines as moments. */
  payableUntil?: number
  reviewedUntil?: number
}

export const AdviserServiceOrder = {
  fromJson(json: JsonObject): AdviserServiceOrder {
    const order = fields.fromJson(json)
    const seconds = order.healthadvice_audit_time
    return {
      ...order,
      payableUntil: order.state === 0 && order.price ? payableUntil(order.endtime) : undefined,
      reviewedUntil: seconds > 0 ? Date.now() + seconds * 1000 : undefined,
    }
  },
}
