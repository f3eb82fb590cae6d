import { apiGet } from '../../api'
import { TribeInfo } from './TribeInfo'

/** A failure is thrown with the text meant for the user. */
export async function fetchTribeInfo(id: number | undefined, signal: AbortSignal): Promise<TribeInfo> {
  const reply = await apiGet('tribe/info', { id, app_type: 1 }, { signal })
  return TribeInfo.fromJson(reply.orThrow())
}
