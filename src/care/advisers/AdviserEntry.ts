import { type RecordOf, record } from '../../api/read'
import { readableList } from '../../api/readable'
import { TribeInfo } from '../tribes/TribeInfo'
import { TribeServiceItem } from '../tribes/TribeServiceItem'

/** An adviser as lists bring them: the tribe, and what is sold in it. */
export const AdviserEntry = record({
  tribe: TribeInfo.required(),
  item_list: readableList(TribeServiceItem).or([]),
})
export type AdviserEntry = RecordOf<typeof AdviserEntry>
