import { apiGet, recordsOf } from '../../api'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { ensureLoggedIn } from '../../session/session'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { PkMatchCreatePage } from '../pages'
import { isFull, PkMatch } from './matchRecords'
import { openMatch } from './openMatch'
import { showMatchFull } from './showMatchFull'

class OpenMatches extends PagedListModel<PkMatch> {
  protected async loadPage() {
    const reply = await apiGet('game/pk/index', undefined, { signal: this.signal })
    return { items: recordsOf(reply, PkMatch), complete: true }
  }
}

export class PkMatchListModel extends PageModel {
  readonly matches = this.part(new OpenMatches())

  override start() {
    this.matches.initData()
  }

  open(match: PkMatch) {
    if (!ensureLoggedIn()) return
    if (isFull(match)) return showMatchFull()
    return this.once(async () => {
      await openMatch(match)
      this.matches.refresh()
    })
  }

  readonly create = () =>
    this.once(async () => {
      if (await openPage(PkMatchCreatePage)) this.matches.refresh()
    })
}
