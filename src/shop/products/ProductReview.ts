import { integer, looseRecord, type RecordOf, record, text } from '../../api/read'
import { readableList } from '../../api/readable'

const Author = looseRecord(record({ name: text, avatar: text }))

/** What a buyer said of a product, and what the shop and others said to that. */
export const ProductReview = record({
  id: integer,
  content: text,
  date: text,
  /** Paths of pictures, joined by commas. */
  images: text.or(''),
  users: Author,
  reply: readableList(record({ content: text, users: Author })).or([]),
})
export type ProductReview = RecordOf<typeof ProductReview>
