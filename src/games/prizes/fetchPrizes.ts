import { apiGet, recordsOf } from '../../api'
import { record } from '../../api/read'
import { LuckyDrawRecord, TitledImageItem } from './prizeRecords'

const PoolEntry = record({ reward: TitledImageItem.required() })

/** What the lucky draw can give: all of it, or a page. */
export async function fetchPool(is_page: 0 | 1, page: number, signal: AbortSignal) {
  const query = { is_page, page, per_page: 20 }
  const reply = await apiGet('veridaza/luckydraw/getpoollist', query, { signal })
  return recordsOf(reply, PoolEntry).map(({ reward }) => reward)
}

/** What was won, by everybody or by the user. */
export async function fetchWins(all: 0 | 1, page: number, signal: AbortSignal) {
  const query = { all, page, per_page: 20 }
  return recordsOf(await apiGet('veridaza/luckydraw/prizelist', query, { signal }), LuckyDrawRecord)
}
