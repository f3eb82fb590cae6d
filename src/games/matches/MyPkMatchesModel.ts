import { apiGet, recordsOf } from '../../api'
import { looseInteger, record, text } from '../../api/read'
import { TabsModel } from '../../navigation/TabsModel'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { PkMatch } from './matchRecords'
import { openMatch } from './openMatch'

/** A kind of match, as the back end names it. */
const PkType = record({ name: text.or(''), type: looseInteger.or(0) })

const OwnMatch = record({ pk: PkMatch.required() })

class OwnMatches extends PagedListModel<PkMatch> {
  constructor(private readonly type: number) {
    super()
  }

  protected async loadPage() {
    const reply = await apiGet('game/pk/list', { type: this.type }, { signal: this.signal })
    return { items: recordsOf(reply, OwnMatch).map(({ pk }) => pk), complete: true }
  }
}

export class MyPkMatchesModel extends TabsModel {
  titles: readonly string[] = []
  lists: readonly OwnMatches[] = []

  override start() {
    this.load()
  }

  readonly load = async () => {
    const worked = await this.busyWhile(async () => {
      const types = recordsOf(await apiGet('game/pk/type', undefined, { signal: this.signal }), PkType)
      this.titles = types.map(({ name }) => name)
      this.lists = types.map(({ type }) => this.part(new OwnMatches(type)))
    })
    if (worked && this.lists.length > 0) this.show(0)
  }

  /** Matches go on while the user looks at others. */
  override show(tab: number) {
    this.lists[tab]!.outdate()
    return super.show(tab)
  }

  open(match: PkMatch) {
    return this.once(() => openMatch(match))
  }
}
