import { gbkDistances } from './gbkTable'

/** The codes of the table: two bytes each, with gaps where GBK has no second byte. */
const FIRST_CODE = 0x8140
const LAST_CODE = 0xfe9f

/** Code points up to this one stand for themselves in one byte. */
const LAST_SINGLE = 0x80

/**
 * The trainer's texts. Its encoder knows what names are written with, ideographs and full-width forms, and leaves
 * out everything else.
 */
export const GbkCodec = {
  encode(text: string): number[] {
    return Array.from(text, (character) => character.codePointAt(0)!).flatMap((codePoint) => {
      if (codePoint <= LAST_SINGLE) return [codePoint]
      const code = isInNames(codePoint) ? encodeTable().get(codePoint) : undefined
      return code === undefined ? [] : [code >> 8, code & 0xff]
    })
  },

  /** Codes outside the table are left out; a text that ends in the middle of a character is refused. */
  decode(bytes: ArrayLike<number>): string {
    let text = ''
    let at = 0
    while (at < bytes.length) {
      const lead = bytes[at++]
      if (lead <= LAST_SINGLE) {
        text += String.fromCharCode(lead)
        continue
      }
      if (at === bytes.length) throw new RangeError('The text ends in the middle of a character')
      const code = lead * 256 + bytes[at++]
      if (code >= FIRST_CODE && code <= LAST_CODE)
        text += String.fromCharCode(decodeTable()[code - FIRST_CODE])
    }
    return text
  },
}

const isInNames = (codePoint: number) =>
  (codePoint >= 0x4e00 && codePoint <= 0x9fa5) || (codePoint >= 0xff01 && codePoint <= 0xff61)

const decodeTable = once(() => {
  const table = new Uint16Array(LAST_CODE - FIRST_CODE + 1)
  const distances = readDistances()
  let codePoint = 0
  for (let code = FIRST_CODE; code <= LAST_CODE; code++) {
    const trail = code & 0xff
    if (trail < 0x40 || trail === 0x7f || trail === 0xff) continue
    codePoint += distances.next().value!
    table[code - FIRST_CODE] = codePoint
  }
  return table
})

const encodeTable = once(
  () => new Map(Array.from(decodeTable(), (codePoint, i) => [codePoint, FIRST_CODE + i])),
)

function* readDistances(): Generator<number, undefined> {
  let value = 0
  let shift = 0
  for (let at = 0; at < gbkDistances.length; at++) {
    const digit = gbkDistances.charCodeAt(at) - 0x3f
    value += (digit & 31) << shift
    shift += 5
    if (digit & 32) continue
    yield value & 1 ? -(value >> 1) : value >> 1
    value = 0
    shift = 0
  }
}

function once<T>(make: () => T): () => T {
  let made: T | undefined
  return () => {
    made ??= make()
    return made
  }
}
