import { apiGet, recordsOf } from '../../api'
import { integer, looseInteger, type RecordOf, record, text } from '../../api/read'
import { UserError } from '../../platform/UserError'
import { homeState } from '../../session/HomeViewModel'
import { PagedListModel } from '../../ui/lists/PagedListModel'

/** A training that earned beans for a tree. */
export const TreeScoreRecord = record({
  id: integer,
  /** 1 is an inhale training, anything else an exhale training. */
  type: looseInteger.or(0),
  raw_record_id: integer.or(0),
  create_time: text.or(''),
  jifen: looseInteger.or(0),
})
export type TreeScoreRecord = RecordOf<typeof TreeScoreRecord>

/** The trainings that earned beans for one tree, the newest first. */
export class TreeScoreList extends PagedListModel<TreeScoreRecord> {
  constructor(private treeId: number) {
    super()
  }

  /** The rows of the tree before stay until those of this one have come, but no longer. */
  async showTree(treeId: number) {
    this.treeId = treeId
    if (await this.refresh()) return
    this.items = []
    this.notify()
  }

  protected async loadPage(page: number) {
    const query = { game_record_id: await gameRecordId(), tree_id: this.treeId, page, per_page: 20 }
    return recordsOf(
      await apiGet('game/swordsman/treesocrelist', query, { signal: this.signal }),
      TreeScoreRecord,
    )
  }
}

async function gameRecordId(): Promise<number> {
  await homeState.loadMissingGameProfile()
  const id = homeState.skillRecord?.game_record_id
  if (id === undefined) throw new UserError()
  return id
}
