import { type About, type NewMessage, sendMessage } from './messages'
import type { State, User } from './state'

/** Something that a doctor, an adviser, the shop or another user does, with the message that tells the user of it. */
export interface Deed extends Omit<NewMessage, 'about'> {
  user: User
  /** None where the user needn't be told. */
  about?: About
  do: () => void
}

/** Whatever the other side does goes through here, whoever makes them do it. */
export function otherSide(state: State, { user, about, do: act, ...told }: Deed): void {
  act()
  if (about) sendMessage(state, user, { about, ...told })
  state.print(`stand-in: ${told.title} ${told.content}`)
}

/** Left alone, the other side does it after so many seconds, unless it's no longer to be done by then. */
export function soon(state: State, seconds: number, isDue: () => boolean, deed: Deed): void {
  if (!state.actAlone) return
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
