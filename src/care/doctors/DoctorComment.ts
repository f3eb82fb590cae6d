import { apiGet, recordsOf } from '../../api'
import { looseText, type RecordOf, record, textForm } from '../../api/read'

/** What a patient said of a doctor after a consultation. */
export const DoctorComment = record({
  avatar: looseText,
  nickname: textForm.or(''),
  date: looseText.or(''),
  /** From "1", the worst, to "5". */
  level_wz: textForm.or('5'),
  content: textForm.or(''),
})
export type DoctorComment = RecordOf<typeof DoctorComment>

const levels = ['非常不满意', '不满意', '一般', '比较满意', '非常满意']

export const commentLevelText = (level?: string) => levels[Number(level) - 1]

/** One page of what is said of a doctor, and how much there is in all. A failure is thrown. */
export async function fetchDoctorComments(
  doctor_id: string,
  page: number,
  pagecount: number,
  signal: AbortSignal,
) {
  const result = await apiGet('veridaza/inquiry/comment', { doctor_id, page, pagecount }, { signal })
  return { comments: recordsOf(result, DoctorComment), total: Number(result.page.total) || 0 }
}
