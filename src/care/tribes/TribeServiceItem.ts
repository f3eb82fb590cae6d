import {
  looseInteger,
  looseNumber,
  looseText,
  numeric,
  numericInteger,
  type RecordOf,
  record,
  text,
  textForm,
} from '../../api/read'

/** Something that an adviser sells: so many days of health guidance, or so many readings of a report. */
export const TribeServiceItem = record({
  id: numericInteger,
  tribe_id: looseInteger,
  /** By which it is bought. */
  tribe_item_id: numericInteger,
  title: textForm,
  description: looseText,
  price: numeric.or(0),
  tribe_setting_price: looseNumber.or(0),
  intro_text: looseText,
  images: looseText,
  keyword: text.from('keyword', 'service_keyword'),
  total_int: numericInteger.or(0),
  total_int_unit: looseText,
  validity_years: textForm,
})
export type TribeServiceItem = RecordOf<typeof TribeServiceItem>
