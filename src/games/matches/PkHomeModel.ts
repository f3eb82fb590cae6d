import { apiGet, asObject, recordsOf } from '../../api'
import { toInteger } from '../../api/read'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { MyPkMatchesPage, PkMatchListPage, RankingsPage } from '../pages'
import { GameRankEntry } from '../rankings/GameRankEntry'
import { PkMatch } from './matchRecords'

class Entries extends RecordViewModel<readonly GameRankEntry[]> {
  constructor(private readonly path: string) {
    super()
  }

  protected async loadData() {
    return recordsOf(await apiGet(this.path, undefined, { signal: this.signal }), GameRankEntry)
  }
}

interface Featured {
  mostPlayers?: PkMatch
  richest?: PkMatch
}

class FeaturedMatches extends RecordViewModel<Featured> {
  protected async loadData() {
    const reply = await apiGet('game/pk/match', undefined, { signal: this.signal })
    const { user, bet } = asObject(reply.orThrow()) ?? {}
    const matchIn = (json: unknown) => (asObject(json) ? PkMatch.fromJson(json) : undefined)
    return { mostPlayers: matchIn(user), richest: matchIn(bet) }
  }
}

class Totals extends RecordViewModel<{ players: number; beans: number }> {
  /** The first of the two is about matches that are over. */
  protected async loadData() {
    const data = (await apiGet('game/pk/match-list', undefined, { signal: this.signal })).orThrow()
    const running = Array.isArray(data) ? asObject(data[1]) : undefined
    const [players, beans] = [toInteger(running?.user_count), toInteger(running?.total_reward)]
    return players === undefined || beans === undefined ? undefined : { players, beans }
  }
}

/** Its parts load each by itself: what fails costs none of the others. */
export class PkHomeModel extends PageModel {
  readonly honours = this.part(new Entries('game/pk/honor'))
  readonly wins = this.part(new Entries('game/pk/reward'))
  readonly featured = this.part(new FeaturedMatches())
  readonly totals = this.part(new Totals())
  private readonly parts = [this.honours, this.featured, this.totals, this.wins]

  override start() {
    for (const part of this.parts) part.load()
  }

  async refresh() {
    const worked = await Promise.all(this.parts.map((part) => part.refresh()))
    return worked.every(Boolean)
  }

  /** The user may have joined a match, or taken a test for one. */
  override uncovered() {
    this.refresh()
  }

  readonly openOwn = () => openPage(MyPkMatchesPage)
  readonly openAll = () => openPage(PkMatchListPage)
  readonly openRankings = () =>
    openPage(RankingsPage, { showTabBar: true, skillBoardFlag: false, initialKey: 'challenge' })
}
