import type { ApiResult } from '../../api'
import { type LoadingOptions, whileLoading } from './loading'

/** Keeps what somebody sends from being saved twice. */
export class SendingOnce {
  /** What was sent last, as long as nobody has seen its answer. */
  private unseen?: { body: string; answer: Promise<ApiResult> }

  /**
   * Covers the page while something is sent. The back key uncovers it; who then sends the same again gets the first
   * answer, unless that was a refusal.
   */
  async send<Body>(
    body: Body,
    send: (body: Body) => Promise<ApiResult>,
    loading?: LoadingOptions,
  ): Promise<ApiResult> {
    const answer = await whileLoading(this.sendAfterUnseen(body, send), loading)
    this.unseen = undefined
    return answer
  }

  private sendAfterUnseen<Body>(body: Body, send: (body: Body) => Promise<ApiResult>): Promise<ApiResult> {
    const earlier = this.unseen
    const text = JSON.stringify(body)
    const answerOnce = async () => {
      const answered = await earlier?.answer.catch(() => undefined)
      return answered?.ok && earlier?.body === text ? answered : send(body)
    }
    const answer = answerOnce()
    this.unseen = { body: text, answer }
    return answer
  }
}
