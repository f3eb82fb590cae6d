import { type About, type Counter, inboxOf, sendMessage } from './messages'
import type { State, User } from './state'

/** Something that a doctor, an adviser or customer service does for a user. */
export interface Deed {
  user: User
  /** What a message about it says. */
  title: string
  content: string
  about: About
  /** The message centre also counts it. */
  counter?: Counter
  do: () => void
}

/** Whatever the other side does goes through here, whoever makes them do it. The user gets a message about it. */
export function otherSide(state: State, deed: Deed): void {
  deed.do()
  sendMessage(state, deed.user, deed)
  if (deed.counter) inboxOf(deed.user).counters[deed.counter]++
  state.print(`stand-in: ${deed.title} ${deed.content}`)
}

/** Left alone, the other side does it after so many seconds, unless it's no longer to be done by then. */
export function soon(state: State, seconds: number, isDue: () => boolean, deed: Deed): void {
  setTimeout(() => state.actAlone && isDue() && otherSide(state, deed), seconds * 1000).unref()
}

/** Somebody who wants something of the other side, as the consulting room shows them. */
export interface Case {
  /** An order's or a bill's number. */
  id: string
  title: string
  /** What the other side can do about it now, by its name; some take a text. */
  acts: () => Record<string, (text: string) => Deed>
}
