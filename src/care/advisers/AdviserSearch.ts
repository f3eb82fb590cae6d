import { apiGet, recordsOf } from '../../api'
import { SearchedListModel } from '../../ui/search/SearchedListModel'
import { type AdviserServiceKind, adviserServices } from '../adviserServices'
import { AdviserEntry } from './AdviserEntry'

/** Who sells a service, all of them or those that a word finds. */
export class AdviserSearch extends SearchedListModel<AdviserEntry> {
  constructor(readonly kind: AdviserServiceKind) {
    super(kind)
  }

  protected async loadPage(_page: number, word: string) {
    const fields = { service_keyword: adviserServices[this.kind].keyword, search_keyword: word }
    const reply = await apiGet('thirdproduct/tribe-user/search-tribe', fields, { signal: this.signal })
    return { items: recordsOf(reply, AdviserEntry), complete: true }
  }
}
