import { looseText, type RecordOf, record, text, textForm } from '../../api/read'

/** The same consultation as its own page shows it: the patient, the payment and what became of it. */
export const ServiceOrder = record({
  title: looseText,
  order_no: text,
  state: textForm,
  post_date: text,
  price: textForm,
  /** What was paid. */
  final: textForm,
  pay_date: text,
  pay_type: text,
  orderitem_id: textForm,
  type: text,
  recordname: text,
  age: textForm,
  sex: textForm,
  sfjz: textForm,
  jbmc: text,
  content: text,
  doctorname: text,
  hospital: text,
  department: text,
  position: text,
  comment: textForm,
  level_wz: text,
  /** Whether there's an invoice, in words. */
  kaipiao: text,
  /** Why it was cancelled. */
  reason: text,
  avatar: text,
})
export type ServiceOrder = RecordOf<typeof ServiceOrder>
