import { looseInteger, looseText, numericInteger, type RecordOf, record, textForm } from '../../api/read'

/** The talk that belongs to a bought service. */
const ServiceSession = record({
  id: numericInteger,
  /** 0 until the adviser has answered. */
  message_count: numericInteger.or(0),
  /** Answers that the user hasn't read. */
  unread_user: looseInteger.or(0),
})

/** A service bought from an adviser. */
export const ServiceBill = record({
  id: numericInteger,
  /**
   * 1 while the adviser looks at the request, 2 while it runs, 5 while it is being ended. Lists of tribes say it in other
   * numbers: see `serviceOrderState`.
   */
  status: numericInteger,
  days: textForm,
  /** Readings left. */
  remain_times: numericInteger,
  /** Until when the adviser looks at the request, answers a report, and serves. */
  examine_time: looseText,
  response_time: looseText,
  end_time: looseText,
  /** The same as the seconds left. */
  endtime: looseInteger.or(0),
  /** 1 where leaving can bring the money back. */
  is_refund: numericInteger.or(0),
  /** 0 until the patient has complained. */
  complaint_user: looseInteger.or(0),
  session: ServiceSession,
})
export type ServiceBill = RecordOf<typeof ServiceBill>
