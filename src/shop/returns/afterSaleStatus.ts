import type { AfterSaleRecord } from './AfterSaleRecord'
import { POSSIBLE, UNDER_WAY } from './fetchAfterSales'

/** How a return or an exchange is going, as the list of those with this status tells it. */
export function afterSaleStatus({ type, status_text }: AfterSaleRecord, status: number): string {
  if (status === POSSIBLE) return ''
  const name = type === 1 ? '退货' : '换货'
  return status === UNDER_WAY ? `${name}中-${status_text}` : name + status_text
}
