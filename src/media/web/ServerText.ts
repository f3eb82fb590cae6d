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

  /** Why the back end refuses is told; that the network is missing, the page says itself. */
  override async load() {
    await super.load()
    const noNetwork = this.viewStateError?.errorType === 'networkTimeOutError'
    if (!this.disposed && !noNetwork) this.showErrorToast()
  }
}
