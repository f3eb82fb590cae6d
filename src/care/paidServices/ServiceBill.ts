import { integer, looseInteger, type RecordOf, record, text } from '../../api/read'

/** The talk that belongs to a bought service. */
const ServiceSession = record({
  id: integer,
  /** 0 until the adviser has answered. */
  message_count: integer.or(0),
  /** Answers that the user hasn't read. */
  unread_user: looseInteger.or(0),
})

/** A service bought from an adviser. */
export const ServiceBill = record({
  id: integer,
  /**
   * 1 while the adviser looks at the request, 2 while it runs, 5 while it is being ended. Lists of tribes say it in other
   * numbers: see `serviceOrderState`.
   */
  status: integer,
  days: text,
  /** Readings left. */
  remain_times: integer,
  /** Until when the adviser looks at the request, answers a report, and serves. */
  examine_time: text,
  response_time: text,
  end_time: text,
  /** The same as the seconds left. */
  endtime: looseInteger.or(0),
  /** 1 where leaving can bring the money back. */
  is_refund: integer.or(0),
  /** 0 until the patient has complained. */
  complaint_user: integer.or(0),
  session: ServiceSession,
})
export type ServiceBill = RecordOf<typeof ServiceBill>
