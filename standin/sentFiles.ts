import { drawn } from './media/pictures'
import { tune } from './routes/speech'
import type { State } from './state'

/** What doctors, advisers and customer service send, by its address in the object store. */

/** A voice message, as long as somebody would take to say this. */
export function spoken(state: State, text: string): { address: string; seconds: number } {
  const { bytes, seconds } = tune(text.repeat(4))
  return { address: keep(state, 'wav', 'audio/wav', bytes), seconds: Math.round(seconds) }
}

export const picture = (state: State, name: string): string =>
  keep(state, 'svg', 'image/svg+xml', new TextEncoder().encode(drawn(`${name}.png`)))

export const film = '/oss/films/breathing.mp4'

function keep(state: State, ending: string, type: string, bytes: Uint8Array<ArrayBuffer>): string {
  const key = `sent/${state.nextId()}.${ending}`
  state.files.set(key, { type, bytes })
  return `/oss/${key}`
}
