import type { ApiResult } from '../../api'
import { GivenUp } from '../../platform/GivenUp'
import { BaseModel } from '../../ui/BaseModel'

/** One answer of the back end that the diary shows. While it's asked for again, what it said before stays. */
export class DiaryPart<T> extends BaseModel {
  record?: T
  private loading = new AbortController()

  constructor(
    private readonly ask: (signal: AbortSignal) => Promise<ApiResult>,
    private readonly read: (answer: ApiResult) => T,
  ) {
    super()
  }

  /** Ends the load before it. Answers whether this one came to its end, and worked. */
  async load(): Promise<boolean> {
    this.endLoad()
    const { signal } = this.loading
    this.setBusy()
    try {
      const answer = await this.ask(signal)
      answer.orThrow()
      this.take(answer)
      return true
    } catch (error) {
      if (!signal.aborted) this.setError(error)
      return false
    }
  }

  /** The answer may also come with something else, such as a save. It's newer than what is still awaited. */
  take(answer: ApiResult) {
    this.record = this.read(answer)
    this.endLoad()
    this.setIdle()
  }

  /** It was about another day or person. */
  forget() {
    this.record = undefined
    this.endLoad()
    this.setIdle()
  }

  override dispose() {
    this.loading.abort(new GivenUp())
    super.dispose()
  }

  /** What was asked for would only keep the next requests waiting. */
  private endLoad() {
    this.loading.abort(new GivenUp())
    this.loading = new AbortController()
  }
}
