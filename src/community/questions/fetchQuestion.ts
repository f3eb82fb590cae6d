import { apiGet, recordOf } from '../../api'
import type { RequestOptions } from '../../api/request'
import { TribeQuestion } from '../content/TribeQuestion'

/** A failure is thrown with the text meant for the user. */
export async function fetchQuestion(id: string, options: RequestOptions): Promise<TribeQuestion> {
  return recordOf(await apiGet('tribe/question/info', { id }, options), TribeQuestion)
}
