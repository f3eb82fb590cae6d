import { PageModel } from '../../navigation/Page'
import { config } from '../../platform/config'
import type { MedicineClass } from '../pages'

export class MedicationIntroModel extends PageModel<{ initialTab: MedicineClass }> {
  tab: number = this.args.initialTab
  /** The search takes the place of the classes, and looks only in the chosen one. */
  searching = false
  searchText = ''
  /** Grows when a web page is asked for, be it the same again: its links may have led elsewhere. */
  loads = 1
  /** What was last searched for. */
  private searched?: string

  /** The web page to be seen. A search begins without one. */
  get url(): string | undefined {
    const { tab, searching, searched } = this
    const url = `${config.apiHost}dudiraz/medication/medicationlisthtml?medication_type=${tab + 1}`
    if (!searching) return url
    return searched === undefined ? undefined : `${url}&medication_name=${encodeURIComponent(searched)}`
  }

  selectTab(tab: number) {
    this.tab = tab
    this.load()
  }

  beginSearch() {
    this.searching = true
    this.searched = undefined
    this.notify()
  }

  setSearchText(text: string) {
    this.searchText = text
    this.notify()
  }

  search() {
    this.searched = this.searchText
    this.load()
  }

  /** From a search back to the classes. */
  override back() {
    if (!this.searching) return this.close()
    this.searching = false
    this.notify()
  }

  private load() {
    this.loads++
    this.notify()
  }
}
