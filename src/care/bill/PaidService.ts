import { apiGet, asObject } from '../../api'
import { BaseModel } from '../../ui/BaseModel'
import { type AdviserServiceKind, adviserServices } from '../adviserServices'
import { ServiceBill } from './ServiceBill'

/** The chat that a bought service belongs to. */
export interface ServiceChat {
  /** Sends the test with this group key; answers whether that worked. */
  sendReport: (groupKey: string) => Promise<boolean>
  close: () => void
}

/** The service behind a chat with an adviser: what its bill allows, and all that can be done about it. */
export class PaidService extends BaseModel {
  /** None until the back end has told. */
  bill?: ServiceBill

  constructor(
    readonly kind: AdviserServiceKind,
    /** The adviser's user id. */
    readonly adviserId: number,
    protected readonly chat: ServiceChat,
  ) {
    super()
  }

  /** The talk to which messages go. */
  get sessionId(): number | undefined {
    return this.bill?.session?.id
  }

  get mayTalk(): boolean {
    return this.bill?.status === 2 || this.bill?.status === 5
  }

  /** Loads the bill; answers whether that worked. */
  async refresh(): Promise<boolean> {
    const query = {
      session_id: 0,
      to_id: this.adviserId,
      session_type: adviserServices[this.kind].sessionType,
    }
    const reply = await apiGet('csa/csaapp/servicesession', query, { signal: this.signal })
    if (reply.ok) this.bill = ServiceBill.fromJson(asObject(reply.data)?.bill ?? {})
    this.notify()
    return reply.ok
  }
}
