import type { AfterSaleRecord } from './AfterSaleRecord'

/** Tabs of what happens after a sale. */
export const AfterSaleTab = { possible: 0, underWay: 1, history: 2 }

/** How a return or an exchange is going, as its list tells it. */
export function afterSaleStatus({ type, status_text }: AfterSaleRecord, tab: number): string {
  if (tab === AfterSaleTab.possible) return ''
  const name = type === 1 ? '退货' : '换货'
  return tab === AfterSaleTab.underWay ? `${name}中-${status_text}` : name + status_text
}
