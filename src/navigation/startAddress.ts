import { readUserId } from '../api/identity'

/** What the app was opened with, and by whom, until the home shell has taken it, and until Chrome has told of it too. */
export const startAddress = { toOpen: '', toBeTold: '', userId: 0 }

/** Has to come before the history moves: its older entries may carry the link of an earlier start. */
export function noteStartAddress() {
  const { href } = location
  Object.assign(startAddress, { toOpen: href, toBeTold: href, userId: readUserId() })
}
