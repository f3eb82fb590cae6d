import type { AdviserServiceKind, ServiceBill, TribeInfo } from '../../care'

/** What the user has bought of a service in a tribe, if anything. */
export const billOf = ({ bill }: TribeInfo, kind: AdviserServiceKind) =>
  kind === 'reportReading' ? bill?.report : bill?.health

interface ServiceOrderState {
  text: string
  /** The colour of what is an event, and no mere figure. */
  pill?: 'red' | 'blue'
}

const APPLIED_FOR = 2
const RUNNING = 4
const LOCKED = 10
const DAY = 86_400

/** How the user stands with a service of a tribe; nothing where they haven't got it. */
export function serviceOrderState(
  bill: ServiceBill | undefined,
  kind: AdviserServiceKind,
): ServiceOrderState | undefined {
  if (!bill) return undefined
  const { status, session, remain_times = 0, endtime = 0 } = bill
  const hasNews = Boolean(session?.unread_user)
  if (kind === 'reportReading')
    return hasNews ? { text: '去回复', pill: 'red' } : { text: `${remain_times}次` }
  if (status === APPLIED_FOR) return { text: '申请中', pill: 'blue' }
  if (status === LOCKED) return { text: '锁定中', pill: 'blue' }
  if (status !== RUNNING) return undefined
  return hasNews ? { text: '去回复', pill: 'red' } : { text: `${Math.ceil(endtime / DAY)}天` }
}
