import { apiDelete, apiPost } from '../../api'
import { fireEvent } from '../../ui/events'
import { showEarnedPoints } from '../../ui/overlays/earnedPoints'

/** The user has joined a tribe, or left it. */
export class MembershipChangedEvent {
  constructor(
    readonly tribeId: number,
    readonly isMember: boolean,
  ) {}
}

export async function joinTribe(tribeId: number) {
  const reply = await apiPost('tribe/member/add', { tribe_id: tribeId })
  if (reply.ok) {
    showEarnedPoints(reply, '提问完成', 2)
    fireEvent(new MembershipChangedEvent(tribeId, true))
  }
  return reply
}

export async function quitTribe(tribeId: number) {
  const reply = await apiDelete('tribe/member/quit', { tribe_id: tribeId })
  if (reply.ok) fireEvent(new MembershipChangedEvent(tribeId, false))
  return reply
}
