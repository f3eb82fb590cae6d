import { type RecordOf, record, text, textForm } from '../../api/read'

/** A consultation with a doctor as lists show it: who asked whom about what. */
export const InquiryInfo = record({
  id: textForm,
  /** "1" by text and pictures, "2" by telephone. */
  type: textForm,
  jzrid: textForm,
  tonghua: text,
  sfjz: textForm,
  jbmc: text,
  add_date: text,
  tel: text,
  content: text,
  /** Paths of pictures, joined by commas. */
  imgs: text,
  order_no: text,
  user_id: textForm,
  doctor_id: textForm,
  pay_date: text,
  /** See `consultationStates`. */
  state: textForm,
  doctor_name: text.or(''),
  recordname: text.or(''),
  hospital: text,
  department: text,
  /** "0" until the patient has rated the doctor. */
  comment: textForm,
  avatar: text,
  /** "1" for a consultation with whichever doctor is free. */
  iskswenzhen: textForm,
  /** The time left to pay, in words. */
  endtime: textForm,
})
export type InquiryInfo = RecordOf<typeof InquiryInfo>
