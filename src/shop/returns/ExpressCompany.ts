import { integer, type RecordOf, record, text } from '../../api/read'

/** Somebody who carries parcels. */
export const ExpressCompany = record({ id: integer.required(), title: text.from('gongsi').or('') })
export type ExpressCompany = RecordOf<typeof ExpressCompany>
