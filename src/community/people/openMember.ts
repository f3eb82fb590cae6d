import { readUserId } from '../../api/identity'
import { openPage } from '../../navigation/navigator'
import type { UserInfo } from '../../session/records/UserInfo'
import { UserHomePage } from '../pages'
import { showMemberCard } from './showMemberCard'

/** Says who a member of a tribe is; users find themselves on their own page. */
export function openMember(user: UserInfo) {
  const userId = Number(user.id)
  return userId === readUserId() ? openPage(UserHomePage, { userId }) : showMemberCard(user)
}
