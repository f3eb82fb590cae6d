import { apiGet, recordsOf } from '../../api'
import { AfterSaleRecord } from './AfterSaleRecord'

/** Which ones, by the numbers that the back end has for them. */
export const [UNDER_WAY, HISTORY, POSSIBLE] = [1, 2, 3] as const

/** What can be given back or exchanged, or is about to be. */
export async function fetchAfterSales(status: number, signal: AbortSignal): Promise<AfterSaleRecord[]> {
  return recordsOf(await apiGet('veridaza/tuihuan/gettuihuanlist', { status }, { signal }), AfterSaleRecord)
}
