import { looseText, type RecordOf, record, textForm } from '../../api/read'

/** The same consultation as its own page shows it: the patient, the payment and what became of it. */
export const ServiceOrder = record({
  title: looseText,
  order_no: textForm,
  state: textForm,
  post_date: looseText,
  price: textForm,
  /** What was paid. */
  final: textForm,
  pay_date: looseText,
  pay_type: looseText,
  orderitem_id: textForm,
  type: textForm,
  recordname: textForm,
  age: textForm,
  sex: textForm,
  sfjz: textForm,
  jbmc: textForm,
  content: textForm,
  doctorname: textForm,
  hospital: textForm,
  department: textForm,
  position: textForm,
  comment: textForm,
  level_wz: textForm,
  /** Whether there's an invoice, in words. */
  kaipiao: looseText,
  /** Why it was cancelled. */
  reason: looseText,
  avatar: looseText,
})
export type ServiceOrder = RecordOf<typeof ServiceOrder>
