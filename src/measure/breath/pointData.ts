import { gunzipSync, gzipSync, strFromU8, strToU8 } from 'fflate'
import type { CurveRecord } from './DeviceBreathResult'

const EXTRA_FLAGS_AT = 8
const SYSTEM_AT = 9
const UNKNOWN_SYSTEM = 255

/** The curves of a result as an upload carries them. The same time, in Unix seconds, gives the same text. */
export function encodePointArray(breaths: readonly CurveRecord[], time?: number): string {
  return toTransport(compressText(JSON.stringify(breaths), time))
}

/** Uploads carry the compressed text in UTF-8 and Base64. The back end takes both off again. */
export function toTransport(compressed: string): string {
  return btoa(strFromU8(strToU8(compressed), true))
}

export function fromTransport(transported: string): string {
  return strFromU8(strToU8(atob(transported), true))
}

/** Packs a text with gzip, one character a byte. */
export function compressText(text: string, time = Date.now() / 1000): string {
  const member = gzipSync(strToU8(text), { mtime: time * 1000 })
  member[EXTRA_FLAGS_AT] = 0
  member[SYSTEM_AT] = UNKNOWN_SYSTEM
  return strFromU8(member, true)
}

/** Unpacks what `compressText` made; empty when the text is something else. */
export function decompressPointData(compressed: string): string {
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(gunzipSync(strToU8(compressed, true)))
  } catch {
    return ''
  }
}
