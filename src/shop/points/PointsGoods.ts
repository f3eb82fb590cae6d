import {
  looseNumber,
  looseText,
  numericInteger,
  objectOrText,
  type RecordOf,
  record,
  textForm,
} from '../../api/read'

/** Something that can be had for breathing beans. */
export const PointsGoods = record({
  id: numericInteger,
  /** 1 where it's shipped; anything else comes at once. */
  type: numericInteger,
  title: textForm,
  /** HTML. */
  description: looseText,
  /** In beans. */
  integral: textForm,
  /** In beans too: the price for a short time. 0 where there's none. */
  original_price: looseNumber.or(0),
  /** See `goodsPictures`. */
  images: objectOrText,
  /** How many users have got it. */
  sales: textForm,
})
export type PointsGoods = RecordOf<typeof PointsGoods>

export const isShipped = ({ type }: { type?: number }) => type === 1
