import type { ApiResult } from '../../api'
import { RecordViewModel } from '../../ui/states/RecordViewModel'

/** One answer of the back end that the diary shows. */
export class DiaryPart<T> extends RecordViewModel<T> {
  constructor(
    private readonly ask: (signal: AbortSignal) => Promise<ApiResult>,
    private readonly read: (answer: ApiResult) => T,
  ) {
    super()
  }

  protected async loadData(signal: AbortSignal) {
    const answer = await this.ask(signal)
    answer.orThrow()
    return this.read(answer)
  }
}
