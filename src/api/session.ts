import { readStoredInt, readStoredString, writeStoredString } from '../platform/stored'

/**
 * Answers belong to the session that sent their request. The number changes at every login and logout, so that a
 * late answer can neither bring back an old token nor log the next user out.
 */
let number = 1

export const sessionNumber = () => number

/** The session and its user, who changes too when another window of the app logs somebody else in. */
export const currentSession = () => `${number} ${readStoredInt('USER_ID')}`

export function readToken(): string {
  return readStoredString('token')
}

/** The back end renews the token of a running session. */
export function saveToken(token: string) {
  writeStoredString('token', token)
}

/** A login or a logout: what was sent before is none of the new session's business. */
export function beginSession(token: string) {
  number++
  saveToken(token)
}
