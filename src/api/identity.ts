import { readStoredInt, readStoredString, writeStoredInt, writeStoredString } from '../platform/stored'

const USER = 'USER_ID'

/**
 * Answers belong to the session that sent their request. The number changes at every login and logout, so that a
 * late answer can neither bring back an old token nor log the next user out.
 */
let number = 1

export const sessionNumber = () => number

/**
 * The user of this window, 0 for nobody. All windows share what is stored, and another one may have logged out since, or
 * logged somebody else in. Then this one sends nothing more, and starts anew as soon as nobody is being measured.
 */
let userId = readStoredInt(USER)

export const readUserId = () => userId

export function saveUserId(id: number) {
  userId = id
  writeStoredInt(USER, id)
}

/** Whether the stored session still belongs to the user of this window. */
export const isOwnSession = () => readStoredInt(USER) === userId

/** The session and its user, who changes too when another window of the app logs somebody else in. */
export const currentSession = () => `${number} ${readStoredInt(USER)}`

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
