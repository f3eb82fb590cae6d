import type { PagedListModel } from '../../ui/lists/PagedListModel'
import { PageModel } from './Page'

/** A page whose lists take turns. Each of them loads when it first comes into view. */
export abstract class TabsModel<Args = void, Result = void> extends PageModel<Args, Result> {
  tab = 0

  /** By tab; none where something else stands. */
  protected abstract listOf(tab: number): Pick<PagedListModel<unknown>, 'comeIntoView'> | undefined

  show(tab: number) {
    this.tab = tab
    this.notify()
    this.listOf(tab)?.comeIntoView()
  }
}
