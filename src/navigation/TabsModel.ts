import type { PagedListModel } from '../ui/lists/PagedListModel'
import { PageModel } from './Page'

/** A page whose lists take turns. Each of them loads when it first comes into view. */
export abstract class TabsModel<Args = void, Result = void> extends PageModel<Args, Result> {
  tab = 0

  /** By tab. Where none stands, the tab shows something else. */
  abstract readonly lists: readonly Pick<PagedListModel<unknown>, 'comeIntoView' | 'outdate'>[]

  override start() {
    this.show(this.tab)
  }

  show(tab: number) {
    this.tab = tab
    this.notify()
    return this.lists[tab]?.comeIntoView()
  }

  /** What the user has done elsewhere may have changed all of them. */
  protected renewLists() {
    for (const list of this.lists) list.outdate()
    return this.showAgain()
  }

  /** The user is back on the tab that they were on. */
  protected showAgain() {
    return this.lists[this.tab]?.comeIntoView(true)
  }
}
