import { any, integer, looseRecord, objectOrText, type RecordOf, record, text } from '../../api/read'

/** A coupon that the user holds. */
export const UserCoupon = record({
  /** The one that orders name. */
  id: integer.required(),
  main_title: text,
  introduce: text,
  couponFind: looseRecord(
    record({
      title: text,
      /** See `couponTexts`. */
      type: text,
      /** 1 as long as it can be used. */
      use: any,
      /** See `couponTexts`. */
      scope: any,
      publish_up: text,
      publish_down: text,
      /** What the coupon's kind needs. */
      field_params: objectOrText,
    }),
  ),
})
export type UserCoupon = RecordOf<typeof UserCoupon>
