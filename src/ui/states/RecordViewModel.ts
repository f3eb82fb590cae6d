import { BaseModel } from '../BaseModel'

/** Loads one record and can load it again. `loadData` throws when it fails and answers nothing for "no data". */
export abstract class RecordViewModel<T> extends BaseModel {
  record?: T
  private newest?: Promise<boolean>
  private loads = 0

  protected abstract loadData(): Promise<T | undefined>

  /** The first load, and the retry after a failure. */
  async load() {
    this.setBusy()
    await this.refresh()
    this.showRefusalToast()
  }

  /**
   * Loads again while the page goes on showing what it has; answers whether that worked. Of several loads at once the newest
   * counts, and all of them wait for it.
   */
  refresh(): Promise<boolean> {
    this.newest = this.loadAgain(++this.loads)
    return this.newest
  }

  private async loadAgain(load: number): Promise<boolean> {
    try {
      const record = await this.loadData()
      if (load !== this.loads) return this.newest!
      this.record = record
      if (record === undefined) this.setEmpty()
      else this.setIdle()
      return true
    } catch (error) {
      if (load !== this.loads) return this.newest!
      this.setError(error)
      return false
    }
  }

  /** What was loaded before stays. */
  override setError(error: unknown) {
    super.setError(error, this.record === undefined ? 'error' : 'idle')
  }
}
