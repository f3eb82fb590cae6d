import { apiDelete, apiGet, responseDataList } from '../api'
import { toInteger } from '../api/read'

/** Something new for the user in a tribe or a game, until they have seen it. The back end calls it a trend. */
interface TrendEntry {
  trend_name: string
  tribe_id?: number
}

/** What to ask with, for names joined by commas. */
export const trendsToRead = (names: string, tribeId?: number): TrendEntry[] =>
  names
    .split(',')
    .map((trend_name) => (tribeId === undefined ? { trend_name } : { trend_name, tribe_id: tribeId }))

const ofOneTribe = ['trend_my_question', 'trend_tribe_joined']

/** The same for what the user has seen. All others are forgotten in every tribe at once. */
export const trendsToClear = (names: string, tribeId = 0): TrendEntry[] =>
  names
    .split(',')
    .map((trend_name) =>
      ofOneTribe.includes(trend_name) ? { trend_name, tribe_id: tribeId } : { trend_name },
    )

/** How much is new for the user in one respect; nothing where that isn't known. */
export async function fetchTrend(name: string, signal: AbortSignal, tribeId?: number) {
  const reply = await apiGet('user/trend', { trend_list: trendsToRead(name, tribeId) }, { signal })
  return reply.ok ? toInteger(responseDataList(reply)[0]?.trend_count) : undefined
}

export const clearTrends = (names: string, tribeId?: number) =>
  apiDelete('user/trend', { trend_list: trendsToClear(names, tribeId) })
