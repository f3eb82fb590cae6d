import { gunzipSync, gzipSync, strFromU8, strToU8 } from 'fflate'

const EXTRA_FLAGS_AT = 8
const SYSTEM_AT = 9
const UNKNOWN_SYSTEM = 255

/** A text as an upload carries it: compressed, in UTF-8 and in Base64. The back end takes the last two off again. */
export function packText(text: string, time?: number): string {
  return btoa(strFromU8(strToU8(compressText(text, time)), true))
}

/** What the back end makes of `packText`. */
export function fromTransport(transported: string): string {
  return strFromU8(strToU8(atob(transported), true))
}

/** Packs a text with gzip, one character a byte. The same time, in Unix seconds, gives the same result. */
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
