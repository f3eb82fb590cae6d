import { apiPut } from '../../api'
import { UserInfoRefreshEvent } from '../../session/events'
import { fireEvent } from '../../ui/events'

type Profile = {
  /** The account's id, as its record has it. */
  uid: unknown
  nickname: string | null
  avatar: string
  introduce?: string
}

/** Saves what others see of the account. Whatever shows the user hears of it, even if nobody waits for the answer any more. */
export async function saveProfile(profile: Profile) {
  const saved = await apiPut('user/usersave', profile)
  if (saved.ok) fireEvent(new UserInfoRefreshEvent())
  return saved
}
