import type { ApiResult } from '../../api'
import { BaseModel } from '../../ui/BaseModel'

/** One answer of the back end that the diary shows. While it's asked for again, what it said before stays. */
export class DiaryPart<T> extends BaseModel {
  record?: T
  private loads = 0

  constructor(
    private readonly ask: (signal: AbortSignal) => Promise<ApiResult>,
    private readonly read: (answer: ApiResult) => T,
  ) {
    super()
  }

  /** Of several loads at once only the newest counts. Answers whether this one did, and worked. */
  async load(): Promise<boolean> {
    const load = ++this.loads
    this.setBusy()
    try {
      const answer = await this.ask(this.signal)
      answer.orThrow()
      if (load !== this.loads) return false
      this.take(answer)
      return true
    } catch (error) {
      if (load === this.loads) this.setError(error)
      return false
    }
  }

  /** The answer may also come with something else, such as a save. It's newer than what is still awaited. */
  take(answer: ApiResult) {
    this.record = this.read(answer)
    this.loads++
    this.setIdle()
  }

  /** It was about another day or person. */
  forget() {
    this.record = undefined
    this.loads++
    this.setIdle()
  }
}
