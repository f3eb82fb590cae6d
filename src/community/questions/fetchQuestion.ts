import { apiGet, recordOf } from '../../api'
import { TribeQuestion } from '../content/TribeQuestion'

/** A failure is thrown with the text meant for the user. */
export async function fetchQuestion(id: string, signal: AbortSignal): Promise<TribeQuestion> {
  return recordOf(await apiGet('tribe/question/info', { id }, { signal }), TribeQuestion)
}
