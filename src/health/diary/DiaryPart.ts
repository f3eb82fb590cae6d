import type { ApiResult } from '../../api'
import type { RequestOptions } from '../../api/request'
import { RecordViewModel } from '../../ui/states/RecordViewModel'

/** One answer of the back end that the diary shows. */
export class DiaryPart<T> extends RecordViewModel<T> {
  constructor(
    private readonly ask: (options: RequestOptions) => Promise<ApiResult>,
    private readonly read: (answer: ApiResult) => T,
  ) {
    super()
  }

  protected async loadData(signal: AbortSignal) {
    const answer = await this.ask({ signal, isQuiet: this.record !== undefined })
    answer.orThrow()
    return this.read(answer)
  }

  /** What nobody has asked for may fail: whoever comes back to the app is often a moment ahead of the network. */
  override setError(error: unknown) {
    if (this.viewState !== 'idle') super.setError(error)
  }
}
