import type { AfterSaleRecord } from './AfterSaleRecord'

/** Where each kind of them is listed. */
export const returnsTab = { possible: 0, underWay: 1, history: 2 }

/** How a return or an exchange is going, as its list tells it. */
export function afterSaleStatus({ type, status_text }: AfterSaleRecord, tab: number): string {
  if (tab === returnsTab.possible) return ''
  const name = type === 1 ? '退货' : '换货'
  return tab === returnsTab.underWay ? `${name}中-${status_text}` : name + status_text
}
