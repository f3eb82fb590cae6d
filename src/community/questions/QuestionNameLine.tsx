/*
 * Names one person above a question: the doctor, tagged 部落主, once the state is answered, and until
 * then the asker, as far as shownAsker lets the current user know them.
 */
import { readUserId } from '../../api/identity'
import { emptyUserInfo } from '../../session/records/UserInfo'
import { SmallTag } from '../../ui/controls/SmallTag'
import type { TribeQuestion } from '../content/TribeQuestion'
import { tribeOwnerName } from '../people/names'
import { PersonLine } from '../people/PersonLine'
import { shownAsker } from './askers'
import { QuestionState } from './questionState'

/** Who asked; once there's an answer, who gave it. */
export function QuestionNameLine({ question, state }: { question: TribeQuestion; state: number }) {
  // The default steps in for undefined alone; a null doctor would go on as null.
  const { doctor = emptyUserInfo() } = question
  if (state === QuestionState.answered)
    return <PersonLine user={doctor} name={tribeOwnerName(doctor)} beside={<SmallTag title="部落主" />} />
  return <PersonLine {...shownAsker(question, readUserId())} />
}
