import { type RecordOf, record, text, textForm } from '../../api/read'

/** The picture that the back end may want shown when the app starts. */
export const StartPageInfo = record({
  id: textForm,
  type: textForm,
  apptype: textForm,
  published: textForm,
  image: text,
  isjump: textForm,
  jumptime: textForm,
  /** "0": a tap on the picture opens nothing. */
  isurl: textForm,
  url: text,
  add_time: text,
  update_time: text,
  user_id: textForm,
  note: text,
})
export type StartPageInfo = RecordOf<typeof StartPageInfo>
