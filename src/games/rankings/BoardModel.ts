import { apiGet, asObject, recordsOf } from '../../api'
import type { ViewState } from '../../ui/BaseModel'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import type { RankingKey } from '../pages'
import { type Board, rankings } from './boards'
import { GameRankEntry } from './GameRankEntry'

interface Places {
  /** The best first. */
  entries: readonly GameRankEntry[]
  /** The user's own one. */
  own?: GameRankEntry
}

/** Who stands where on one board. */
export class BoardModel extends RecordViewModel<Places> {
  /** Until it first comes into view there's nothing to show. */
  override viewState: ViewState = 'busy'

  constructor(
    readonly ranking: RankingKey,
    readonly board: Board,
  ) {
    super()
  }

  protected async loadData(): Promise<Places> {
    const { path } = rankings[this.ranking]
    const reply = await apiGet(path, { type: this.board.type }, { signal: this.signal })
    const entries = recordsOf(reply, GameRankEntry)
    const own = asObject(asObject(reply.data)?.personal)
    return { entries, own: own && GameRankEntry.fromJson(own) }
  }

  /** Places may have changed since the user last looked. What they saw stays until the new ones are there. */
  comeIntoView() {
    return this.record ? this.refresh() : this.load()
  }

  /** The beans to claim, if there are any. */
  get reward(): number {
    const { rank, reward = 0 } = this.record?.own ?? {}
    return rankings[this.ranking].isRewarded && rank !== undefined ? Math.max(0, reward) : 0
  }

  rewardClaimed() {
    const { own } = this.record!
    this.take({ ...this.record!, own: { ...own!, reward: 0 } })
  }
}
