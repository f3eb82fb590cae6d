import { GivenUp } from '../../platform/GivenUp'
import { BaseModel } from '../BaseModel'

/**
 * One record of the back end. A page does `load` at first and after a failure, and `refresh` while it shows; `take` is for what
 * the user has changed, `forget` for what has become somebody else's. `loadData` throws when it fails and answers nothing for
 * "no data".
 */
export abstract class RecordViewModel<T> extends BaseModel {
  record?: T
  private newest = Promise.resolve(false)
  /** Ends the load under way. */
  private loading?: AbortController

  /** Requests can take `signal` in place of the model's own: it also ends as soon as another load takes the place of this one. */
  protected abstract loadData(signal: AbortSignal): Promise<T | undefined>

  /** The first load, and the retry after a failure. */
  async load() {
    await this.loadWithoutToast()
    this.showRefusalToast()
  }

  /** The same for a part of a page that nobody has asked for: only its own place says that it's missing. */
  loadWithoutToast(): Promise<boolean> {
    this.setBusy()
    return this.refresh()
  }

  /**
   * Loads again while the page goes on showing what it has; answers whether that worked. Of several loads at once the newest
   * counts, and all of them wait for it.
   */
  refresh(): Promise<boolean> {
    this.loading?.abort(new GivenUp())
    this.loading = new AbortController()
    this.newest = this.loadAgain(this.loading)
    return this.newest
  }

  private async loadAgain(loading: AbortController): Promise<boolean> {
    try {
      const record = await this.loadData(AbortSignal.any([this.signal, loading.signal]))
      if (loading !== this.loading) return this.newest
      this.loading = undefined
      this.record = record
      if (record === undefined) this.setEmpty()
      else this.setIdle()
      return true
    } catch (error) {
      if (loading !== this.loading) return this.newest
      this.loading = undefined
      this.setError(error)
      return false
    }
  }

  /** The record as the user has changed it, or as it came with the answer to something else. */
  take(record: T) {
    this.record = record
    this.setIdle()
    // What is being loaded may not know of it yet.
    if (this.loading) this.refresh()
  }

  /** It belongs to somebody else or to another time, and so does what is still awaited. */
  forget() {
    this.loading?.abort(new GivenUp())
    this.loading = undefined
    this.newest = Promise.resolve(false)
    this.record = undefined
    this.setBusy()
  }

  /** What was loaded before stays. */
  override setError(error: unknown) {
    super.setError(error, this.record === undefined ? 'error' : 'idle')
  }
}
