import { ApiResult } from './ApiResult'
import { SureSender } from './SureSender'

interface Counted {
  /** How many of them the user sees. */
  readonly seen: number
  /** Asks the back end how many it has. */
  readonly count: () => Promise<number>
  readonly send: () => Promise<ApiResult>
}

/** What was sent before has arrived, though the user couldn't see that, and this time nothing was sent. */
export const arrivedBefore = new ApiResult({ code: 1 })

/** By what they count. What became of a try may stay unknown for longer than its page is open. */
const senders = new Map<string, CountedSender>()

/**
 * Sends one more of what is known by nothing but its number, such as doses and cups of water. As long as the user can't see
 * that one has arrived whose answer was lost or is late, their next tap means the same one, whatever page it's on; then this
 * answers `arrivedBefore`.
 */
export function sendCounted(what: string, one: Counted): Promise<ApiResult> {
  const sender = senders.get(what) ?? new CountedSender()
  senders.set(what, sender)
  return sender.send(one)
}

class CountedSender {
  /** So many there are at least, whatever the page shows. */
  private least = 0
  private underWay?: Promise<ApiResult>
  private readonly sender = new SureSender<Counted & { before: number }>(
    async ({ sent: { before } }, { count }) =>
      this.least === before && (await count()) > before ? arrivedBefore : undefined,
  )

  async send(one: Counted): Promise<ApiResult> {
    if (this.underWay) {
      const answer = await this.underWay
      return answer.ok ? arrivedBefore : answer
    }
    this.underWay = this.sendNext(one)
    try {
      return await this.underWay
    } finally {
      this.underWay = undefined
    }
  }

  private async sendNext(one: Counted): Promise<ApiResult> {
    this.least = Math.max(this.least, one.seen)
    const answer = await this.sender.send({ ...one, before: this.least }, one.send)
    if (answer.ok) this.least += 1
    return answer
  }
}
