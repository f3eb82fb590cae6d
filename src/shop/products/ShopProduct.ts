import {
  looseInteger,
  looseText,
  numeric,
  numericInteger,
  objectOrText,
  type RecordOf,
  record,
  textForm,
} from '../../api/read'

/** Something that the shop sells for money. */
export const ShopProduct = record({
  id: numericInteger,
  title: textForm,
  /** "service-pack" for what comes with a membership. */
  alias: looseText,
  /** HTML. */
  description: looseText,
  /** In yuan. */
  price: numeric.or(0),
  /** How many there are. Where that's no number, the back end alone knows. */
  stock: looseInteger,
  /** See `goodsPictures`. */
  images: objectOrText,
  /** How many are bought at once. */
  number: looseInteger.or(1),
  /** How many were sold, as lists tell it and as the product's own page does. */
  sales: textForm.or('0'),
  sale_count: textForm.or('0'),
  /** 1 where whoever shares it earns beans. */
  fencheng: looseInteger.or(0),
  /** How many. */
  jifen: looseInteger.or(0),
  introduce_video: looseText,
})
export type ShopProduct = RecordOf<typeof ShopProduct>
