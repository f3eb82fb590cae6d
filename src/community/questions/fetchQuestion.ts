import { apiGet } from '../../api'
import { TribeQuestion } from '../content/TribeQuestion'

/** A failure is thrown with the text meant for the user. */
export async function fetchQuestion(id: string, signal: AbortSignal): Promise<TribeQuestion> {
  const reply = await apiGet('tribe/question/info', { id }, { signal })
  return TribeQuestion.fromJson(reply.orThrow())
}
