import { any, looseText, type RecordOf, record, textForm } from '../../api/read'

/** One thing that has happened to a request. */
export const ProgressEntry = record({
  /** Date and time with a blank between. */
  create_time: looseText.or(''),
  title: textForm.or(''),
  content: textForm.or(''),
  /** Of the first one: when and why the request was made. */
  jd_time: looseText,
  reason: textForm.or(''),
  /** Of the third one: "3" once the money is back (the number doesn't say so), and how much of it. */
  tkjd: any,
  money: textForm.or(''),
})
export type ProgressEntry = RecordOf<typeof ProgressEntry>

export interface TimelineEntry extends ProgressEntry {
  /** Its place in time, from 0 on. */
  index: number
}

/** What has happened, the newest first. After the request itself the shop looks at it, which it doesn't tell. */
export function progressTimeline(entries: readonly ProgressEntry[]): TimelineEntry[] {
  const { create_time = '' } = entries[0] ?? {}
  const waiting = { create_time, title: '等待审核', content: '申请成功，待售后审核中', reason: '', money: '' }
  return entries
    .toSpliced(1, 0, waiting)
    .map((entry, index) => ({ ...entry, index }))
    .reverse()
}
