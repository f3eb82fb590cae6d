import { looseText, numericInteger, type RecordOf, record, textForm } from '../../api/read'
import { readableList } from '../../api/readable'

const Author = record({ name: textForm, avatar: looseText })

/** What a buyer said of a product, and what the shop and others said to that. */
export const ProductReview = record({
  id: numericInteger,
  content: textForm,
  date: looseText,
  /** Paths of pictures, joined by commas. */
  images: looseText.or(''),
  users: Author,
  reply: readableList(record({ content: textForm, users: Author })).or([]),
})
export type ProductReview = RecordOf<typeof ProductReview>
