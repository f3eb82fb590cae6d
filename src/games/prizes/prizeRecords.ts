import { integer, type RecordOf, record, text } from '../../api/read'
import { UserInfo } from '../../session/records/UserInfo'

/** Something that the lucky draw gives. */
export const TitledImageItem = record({ id: integer, title: text, content: text, image: text })
export type TitledImageItem = RecordOf<typeof TitledImageItem>

/** Something that somebody has won. */
export const LuckyDrawRecord = record({
  id: integer,
  /** 1 until the winner has claimed it. */
  status: integer,
  reward: TitledImageItem.required(),
  user: UserInfo.required(),
})
export type LuckyDrawRecord = RecordOf<typeof LuckyDrawRecord>
