import { integer, numeric, numericInteger, type RecordOf, record, text } from '../../api/read'

/** Something that an adviser sells: so many days of health guidance, or so many readings of a report. */
export const TribeServiceItem = record({
  id: integer,
  tribe_id: integer,
  /** By which it is bought. */
  tribe_item_id: integer,
  title: text,
  description: text,
  price: numeric.or(0),
  tribe_setting_price: numeric.or(0),
  intro_text: text,
  images: text,
  keyword: text.from('keyword', 'service_keyword'),
  total_int: numericInteger.or(0),
  total_int_unit: text,
  validity_years: text,
})
export type TribeServiceItem = RecordOf<typeof TribeServiceItem>
