import { list, type RecordOf, record } from '../../api/read'
import { TribeInfo } from '../tribes/TribeInfo'
import { TribeServiceItem } from '../tribes/TribeServiceItem'

/** An adviser as lists bring them: the tribe, and what is sold in it. */
export const AdviserEntry = record({
  tribe: TribeInfo.required(),
  item_list: list(TribeServiceItem).or([]),
})
export type AdviserEntry = RecordOf<typeof AdviserEntry>
