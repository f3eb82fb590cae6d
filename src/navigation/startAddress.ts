import { readUserId } from '../api/identity'

/** What the app was opened with, and by whom, until the home shell has taken it, and until Chrome has told of it too. */
export const startAddress = { toOpen: '', toBeTold: '', userId: 0 }

/**
 * The link that was followed last, until the user turns back. One that waits opens above the next home shell, which comes with
 * a login: for the user who has followed it, or for whoever logs in where nobody was.
 */
export let followedLink = { address: '', waits: false, userId: 0 }

export function noteLink(address: string, waits: boolean, userId = readUserId()) {
  followedLink = { address, waits, userId }
  return followedLink
}

/** Has to come before the history moves: its older entries may carry the link of an earlier start. */
export function noteStartAddress() {
  const { href } = location
  Object.assign(startAddress, { toOpen: href, toBeTold: href, userId: readUserId() })
}
