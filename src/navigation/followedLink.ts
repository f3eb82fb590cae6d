import { readUserId } from '../api/identity'
import { hasBegun } from './navigator'

const none = { address: '', waits: false, userId: 0 }

/**
 * The link that was followed last, until the user turns back. One that waits opens above the next home shell, which comes with
 * a login: for the user who has followed it, or for whoever logs in where nobody was.
 */
export let followedLink: Readonly<typeof none> = none

export function noteLink(address: string, waits: boolean, userId = readUserId()) {
  followedLink = { address, waits, userId }
  return followedLink
}

/** The user has left where it led, or doesn't want to go there. What was followed since stays, and what waits since. */
export function forgetLink(link = followedLink) {
  if (link === followedLink) followedLink = none
}

/**
 * Comes before a login or the end of a session closes the page to which a link has led the user: it leads them there again after
 * the login, unless that would hide what they have begun.
 */
export function keepLink() {
  if (!hasBegun()) noteLink(followedLink.address, true, followedLink.userId)
}
