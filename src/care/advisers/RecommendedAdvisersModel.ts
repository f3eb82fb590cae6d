import { apiGet, recordsOf } from '../../api'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { showToast } from '../../ui/overlays/toast'
import { AdviserServiceTabsPage } from '../pages'
import { AdviserEntry } from './AdviserEntry'

/** The advisers whom the user knows come before those whom the back end recommends. */
class AdviserList extends PagedListModel<AdviserEntry> {
  protected async loadPage() {
    const options = { signal: this.signal }
    const known = await apiGet('thirdproduct/tribe-user/often-used', undefined, options)
    const others = await apiGet('thirdproduct/tribe-user/recommend', undefined, options)
    const failed = [known, others].find(({ ok }) => !ok)
    const items = [
      ...(known.ok ? recordsOf(known, AdviserEntry).map(asMember) : []),
      ...(others.ok ? recordsOf(others, AdviserEntry) : []),
    ]
    // One half is better than nothing, which would look as if there were no advisers.
    if (items.length === 0) failed?.orThrow()
    if (failed) showToast(failed.errorMsg || '部分顾问加载失败')
    return { items, complete: true }
  }
}

const asMember = (entry: AdviserEntry): AdviserEntry => ({
  ...entry,
  tribe: { ...entry.tribe, is_member: 1 },
})

/** What stands above an adviser with whom a part of the list begins. */
export function headingAt(advisers: readonly AdviserEntry[], at: number): string | undefined {
  const isMember = (place: number) => advisers[place]?.tribe.is_member === 1
  if (at === 0 && isMember(at)) return '可咨询的顾问'
  return at === 0 || (isMember(at - 1) && !isMember(at)) ? '为您推荐的顾问' : undefined
}

export class RecommendedAdvisersModel extends PageModel {
  readonly list = this.part(new AdviserList())

  override start() {
    this.list.initData()
  }

  /** In a tribe the user sees what is new, and may join it. */
  override uncovered() {
    this.list.refresh()
  }

  search() {
    openPage(AdviserServiceTabsPage)
  }
}
