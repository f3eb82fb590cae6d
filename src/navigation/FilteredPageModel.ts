import { PageModel } from './Page'

/** The model of a page with a `DropDownFilterBar`: the back key first closes the filter that is open. */
export class FilteredPageModel<Args = void> extends PageModel<Args> {
  /** The place of the filter whose choices cover the list. */
  openFilter?: number

  showFilter(at?: number) {
    this.openFilter = at
    this.notify()
  }

  override back() {
    if (this.openFilter === undefined) this.close()
    else this.showFilter()
  }
}
