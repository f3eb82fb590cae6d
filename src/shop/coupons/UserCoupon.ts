import {
  any,
  looseInteger,
  looseText,
  numericInteger,
  objectOrText,
  type RecordOf,
  record,
  textForm,
} from '../../api/read'

/** A coupon that the user holds. */
export const UserCoupon = record({
  /** The one that orders name. */
  id: numericInteger.required(),
  main_title: textForm,
  introduce: textForm,
  couponFind: record({
    title: textForm,
    /** See `couponTexts`. */
    type: looseText,
    /** 1 as long as it can be used. */
    use: looseInteger,
    /** See `couponTexts`. */
    scope: any,
    publish_up: looseText,
    publish_down: looseText,
    /** What the coupon's kind needs. */
    field_params: objectOrText,
  }),
})
export type UserCoupon = RecordOf<typeof UserCoupon>
