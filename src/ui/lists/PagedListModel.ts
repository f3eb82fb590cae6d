import { countSent } from '../../api/readable'
import { log } from '../../platform/log'
import { BaseModel, type ViewState } from '../BaseModel'

/** A page of items; `complete` says that no other page follows, for lists that come whole. */
export type LoadedPage<T> = readonly T[] | { items: readonly T[]; complete: boolean }

export type FooterState = 'idle' | 'loading' | 'noMore' | 'failed'

const PAGE_SIZE = 10
const MOST_REPETITIONS = 3

/**
 * A list that the back end delivers page by page. A list of its own only says how one page is loaded; a failure is
 * thrown, an empty page means that there is nothing (more).
 */
export abstract class PagedListModel<T> extends BaseModel {
  /** A word to find or an order, where the back end is asked with one. The next load of the first page follows it. */
  wanted = ''
  items: readonly T[] = []
  /** What the items were loaded with. More of them come with the same, whatever is asked for by now. */
  protected answered = ''
  /** The last page that arrived. */
  currentPage = 1
  footer: FooterState = 'idle'
  /** Only the newest load counts: an older answer would mix another state of the list into this one. */
  private loads = 0
  private isUpToDate = false
  /** For the requests of `loadPage`: nobody has asked for what they load, so a lost network is no news. */
  protected isQuiet = false
  /** How many of the last pages have held nothing new. */
  private repetitions = 0

  /** `page` counts from 1. */
  protected abstract loadPage(page: number, wanted: string): Promise<LoadedPage<T>>

  /** What tells an item from all others, if anything does. */
  protected keyOf(item: T): unknown {
    const { id, order_no } = item as { id?: unknown; order_no?: unknown }
    return id || order_no
  }

  /** One that has come since the last page moves its neighbours to the next, which then holds them once more. */
  private add(listed: readonly T[], more: readonly T[]): readonly T[] {
    const keys = new Set(listed.map((item) => this.keyOf(item)))
    return [...listed, ...more.filter((item) => !this.keyOf(item) || !keys.has(this.keyOf(item)))]
  }

  /**
   * For lists that take turns: loads when the user first sees it, and anew after a failure or once it may be out of date. Who is
   * back on it has already read that it's empty, and goes on reading that as long as nothing else is known.
   */
  async comeIntoView(isSeenAgain = false) {
    if (this.isUpToDate && this.viewState !== 'error') return
    this.isUpToDate = true
    const isShown = this.items.length > 0 || (isSeenAgain && this.viewState === 'empty')
    if (!isShown) await this.initData()
    else if (!isSeenAgain) await this.refresh(this.currentPage)
    else if (!(await this.refreshQuietly())) this.outdate()
  }

  /** Loads all that is shown anew without being asked to. */
  refreshQuietly(): Promise<boolean> {
    this.isQuiet = true
    const refreshed = this.refresh(this.currentPage, this.viewState === 'empty' ? 'empty' : 'error')
    this.isQuiet = false
    return refreshed
  }

  /** What it lists may have changed. */
  outdate() {
    this.isUpToDate = false
  }

  /** For lists that take turns. What was loaded has no place among what is asked for now, nor what still comes. */
  askFor(wanted: string) {
    this.wanted = wanted
    this.loads++
    this.items = []
    this.footer = 'idle'
    this.isUpToDate = false
  }

  /** The first load, the retry, and a new filter: what was shown is gone. */
  async initData() {
    this.items = []
    this.setBusy()
    await this.refresh()
  }

  /**
   * Loads the first page anew, or as many as keep the user's place. When that fails the items stay; the answer says
   * whether it worked.
   */
  async refresh(pages = 1, stateAfterFailure: ViewState = 'error'): Promise<boolean> {
    const load = ++this.loads
    const { wanted } = this
    const footer = this.footer === 'loading' ? 'idle' : this.footer
    // The next page has to wait for the first one.
    this.footer = 'loading'
    this.notify()
    try {
      const loading = Array.from({ length: pages }, (_, at) => this.loadPage(at + 1, wanted))
      const loaded = (await Promise.all(loading)).map(contentOf)
      if (load !== this.loads) return true
      this.items = loaded.reduce<readonly T[]>((listed, { items }) => this.add(listed, items), [])
      this.answered = wanted
      this.currentPage = pages
      this.repetitions = 0
      this.footer = loaded.at(-1)!.complete ? 'noMore' : 'idle'
      if (this.items.length === 0) this.setEmpty()
      else this.setIdle()
      return true
    } catch (error) {
      if (load !== this.loads) return true
      this.footer = footer
      this.setError(error, stateAfterFailure)
      return false
    }
  }

  async loadMore() {
    if (this.footer === 'loading' || this.footer === 'noMore' || this.viewState === 'busy') return
    const load = ++this.loads
    this.footer = 'loading'
    this.notify()
    try {
      const page = contentOf(await this.loadPage(this.currentPage + 1, this.answered))
      if (load !== this.loads) return
      if (page.items.length > 0) this.currentPage++
      const items = this.add(this.items, page.items)
      this.repetitions = items.length > this.items.length ? 0 : this.repetitions + 1
      this.items = items
      // Whoever repeats one page for ever would be asked without end.
      this.footer = page.complete || this.repetitions > MOST_REPETITIONS ? 'noMore' : 'idle'
    } catch (error) {
      if (load !== this.loads) return
      log('list failed to load more', error)
      this.footer = 'failed'
    }
    this.notify()
  }

  /** Takes over what has changed about items since they were loaded. What becomes nothing goes. */
  changeItems(change: (item: T) => T | undefined) {
    const changed = this.items.map(change)
    if (changed.every((item, at) => item === this.items[at])) return
    this.items = changed.filter((item) => item !== undefined) as T[]
    if (this.items.length === 0) this.setBusy()
    else this.notify()
    // What is being loaded doesn't know of it yet, and where something has gone the next page begins earlier.
    if (changed.includes(undefined) || this.footer === 'loading') this.refresh(this.currentPage)
  }
}

function contentOf<T>(page: LoadedPage<T>): { items: readonly T[]; complete: boolean } {
  const { items, complete } = 'items' in page ? page : { items: page, complete: countSent(page) < PAGE_SIZE }
  // The back end may count more than it sends. The list would ask for the same empty page without end.
  return { items, complete: complete || items.length === 0 }
}
