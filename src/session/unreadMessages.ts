import { apiDelete, apiGet, apiPut, asObject } from '../api'
import { readUserId } from '../api/identity'
import { toInteger } from '../api/read'
import { BaseModel } from '../ui/BaseModel'

/** How many messages wait for the user, as the bell shows it. */
class UnreadMessages extends BaseModel {
  count = 0
  private loads = 0

  /** What can't be loaded leaves the earlier number in place. */
  async load() {
    if (!readUserId()) return
    const load = ++this.loads
    const reply = await apiGet('appcommon/msg/new-total', undefined, { isQuiet: true })
    // A later load, or another user, makes this answer an old one.
    if (load !== this.loads || !reply.ok) return
    this.count = toInteger(asObject(reply.data)?.new_total) ?? 0
    this.notify()
  }

  clear() {
    this.loads++
    this.count = 0
    this.notify()
  }
}

export const unreadMessages = new UnreadMessages()

export const markMessageRead = (id: number | string) =>
  apiPut('appcommon/messageread', { id: String(id), uid: readUserId() })

/** What the message centre counts of the community, by the numbers of the back end. */
export const SocialCounterKind = { fans: 0, comments: 1, favourites: 2, likes: 3 } as const

export const clearCounter = (counter: number) => apiDelete('appcommon/msg/statistical', { type: counter })
