import {
  looseInteger,
  looseNumber,
  looseText,
  numericInteger,
  type RecordOf,
  record,
  textForm,
} from '../../api/read'
import { OrderedProduct } from '../orders/ShopOrder'

/** Something bought that can be given back or exchanged, or that is about to be. */
export const AfterSaleRecord = record({
  id: numericInteger.required(),
  order_no: textForm,
  service_no: textForm,
  /** 1 where it's given back, 2 where it's exchanged; none as long as nobody has asked for that. */
  type: looseInteger,
  /** 2 once the goods are to be sent back. */
  status: looseInteger,
  status_text: textForm.or(''),
  count: numericInteger.from('count', 'num'),
  price: looseNumber,
  /** Of the invoice, in words. */
  kaipiao: looseText.or(''),
  veridazaItem: OrderedProduct,
  orederitem: record({
    id: numericInteger,
    order_no: textForm,
    service_no: textForm,
    veridazaItem: OrderedProduct,
  }),
})
export type AfterSaleRecord = RecordOf<typeof AfterSaleRecord>

const TO_BE_SENT = 2

export const waitsForParcel = ({ status }: AfterSaleRecord) => status === TO_BE_SENT

export const productOf = ({ veridazaItem, orederitem }: AfterSaleRecord) =>
  veridazaItem ?? orederitem?.veridazaItem
