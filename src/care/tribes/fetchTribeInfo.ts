import { apiGet, recordOf } from '../../api'
import { TribeInfo } from './TribeInfo'

/** A failure is thrown with the text meant for the user. */
export async function fetchTribeInfo(id: number | undefined, signal: AbortSignal): Promise<TribeInfo> {
  return recordOf(await apiGet('tribe/info', { id, app_type: 1 }, { signal }), TribeInfo)
}
