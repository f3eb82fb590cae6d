/** What the app was opened with, until the home shell has opened it, and until Chrome has told of it too. */
export const startAddress = { toOpen: '', toBeTold: '' }

/**
 * The link that somebody has followed to what only a user may see, until they turn back. Who has to log in for it finds that
 * above the home shell which comes with the login.
 */
export const followedLink = { address: '', needsLogin: false }

/** Has to come before the history moves: its older entries may carry the link of an earlier start. */
export function noteStartAddress() {
  startAddress.toOpen = location.href
  startAddress.toBeTold = location.href
}
