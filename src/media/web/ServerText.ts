import { type ApiResult, asObject, type JsonObject } from '../../api'
import { RecordViewModel } from '../../ui/states/RecordViewModel'

/** A text that the back end keeps. */
export class ServerText extends RecordViewModel<JsonObject> {
  constructor(private readonly fetch: (signal: AbortSignal) => Promise<ApiResult>) {
    super()
  }

  protected async loadData() {
    return asObject((await this.fetch(this.signal)).orThrow())
  }
}
