import { GivenUp } from '../platform/GivenUp'
import { Listeners } from '../platform/Listeners'
import { log } from '../platform/log'
import { UserError } from '../platform/UserError'
import { ApiResult, apiFailureResponse, LOCAL_FAILURE } from './ApiResult'
import { backEndMoment } from './backEndClock'

/** Clocks are a little apart. */
const TOLERANCE = 60_000

/** What was sent without an answer, so that nobody knows whether it has arrived. */
export interface LostTry<Sent> {
  readonly sent: Sent
  /** When the phone's clock showed the start of that try. */
  readonly since: number
}

/** From now on an answer can get lost: whoever stores the `memory` of a sender does so now. */
export const tryBegins = new Listeners()

/** Whether what the back end has dated so can have come with that try, and isn't older. */
export const isOfTry = ({ since }: LostTry<unknown>, created?: string): boolean =>
  (backEndMoment(created) ?? 0) > since - TOLERANCE

/**
 * Sends what must not be there twice. Nothing is sent again by itself; but where the answer to one try was lost, the next one
 * first looks whether that has arrived.
 */
export class SureSender<Sent> {
  /**
   * `findArrived` looks among what has come to the back end since that try. It answers what the lost answer would have said,
   * or whether the try has arrived where that's all. As long as it fails or throws, nobody knows, and nothing is sent.
   *
   * The doubt about a try goes with the sender, unless its `memory` outlives the app.
   */
  constructor(
    private readonly findArrived: (
      lost: LostTry<Sent>,
      next: Sent,
    ) => Promise<ApiResult | boolean | undefined>,
    readonly memory: { lost?: LostTry<Sent> } = {},
  ) {}

  async send(sent: Sent, post: (sent: Sent) => Promise<ApiResult>): Promise<ApiResult> {
    const { memory } = this
    const found = memory.lost && (await this.findArrived(memory.lost, sent).catch(failureOf))
    const arrived = found === true ? new ApiResult({}) : found || undefined
    if (arrived && !arrived.ok) return arrived
    // The phone may close the app before the answer comes.
    memory.lost = arrived ? undefined : { sent, since: Date.now() }
    tryBegins.notify()
    const answer = arrived ?? (await post(sent))
    if (answer.code !== LOCAL_FAILURE) memory.lost = undefined
    return answer
  }
}

function failureOf(error: unknown): ApiResult {
  if (error instanceof GivenUp) throw error
  log('nobody knows what has arrived', error)
  return apiFailureResponse((error instanceof UserError ? error : new UserError()).message)
}
