import { numericInteger, type RecordOf, record, textForm } from '../../api/read'

/** Somebody who carries parcels. */
export const ExpressCompany = record({ id: numericInteger.required(), title: textForm.from('gongsi').or('') })
export type ExpressCompany = RecordOf<typeof ExpressCompany>
