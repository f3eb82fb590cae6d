import { Listeners } from '../../platform/Listeners'

const changed = new Listeners()
let playing: string | undefined

/** The address of the voice clip that counts as playing: one at most in the whole app, whatever pages show it. */
export const playingClip = {
  current: () => playing,
  subscribe: changed.subscribe,
  /** A tap on a clip marks it in place of any other, a tap on the marked one leaves none. */
  toggle(address: string) {
    playing = address === playing ? undefined : address
    changed.notify()
  },
}
