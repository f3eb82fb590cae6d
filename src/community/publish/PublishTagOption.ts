import { integer, type RecordOf, record, text } from '../../api/read'

/** A tag offered while writing. */
export const PublishTagOption = record({ id: integer.required(), name: text.required() })
export type PublishTagOption = RecordOf<typeof PublishTagOption>
