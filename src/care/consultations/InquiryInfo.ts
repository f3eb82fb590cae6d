import { looseText, type RecordOf, record, textForm } from '../../api/read'

/** A consultation with a doctor as lists show it: who asked whom about what. */
export const InquiryInfo = record({
  id: textForm,
  /** "1" by text and pictures, "2" by telephone. */
  type: textForm,
  jzrid: textForm,
  tonghua: looseText,
  sfjz: textForm,
  jbmc: textForm,
  add_date: looseText,
  tel: textForm,
  content: textForm,
  /** Paths of pictures, joined by commas. */
  imgs: looseText,
  order_no: textForm,
  user_id: textForm,
  doctor_id: textForm,
  pay_date: looseText,
  /** See `consultationStates`. */
  state: textForm,
  doctor_name: textForm.or(''),
  recordname: textForm.or(''),
  hospital: textForm,
  department: textForm,
  /** "0" until the patient has rated the doctor. */
  comment: textForm,
  avatar: looseText,
  /** "1" for a consultation with whichever doctor is free. */
  iskswenzhen: textForm,
  /** The time left to pay, in words. */
  endtime: textForm,
})
export type InquiryInfo = RecordOf<typeof InquiryInfo>
