/** The codes of the table: two bytes each. Where GBK has no second byte, they stand for nothing. */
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

  /**
   * Codes outside the table are left out; a text that ends in the middle of a character is refused. The app reads none of the
   * trainer's texts yet.
   */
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
      if (code >= FIRST_CODE && code <= LAST_CODE) text += String.fromCharCode(decodeTable().get(code) ?? 0)
    }
    return text
  },
}

/** The bytes of a name as the trainer reads it. */
export const encodeGbk = GbkCodec.encode

const isInNames = (codePoint: number) =>
  (codePoint >= 0x4e00 && codePoint <= 0x9fa5) || (codePoint >= 0xff01 && codePoint <= 0xff61)

/**
 * Trainers know these codes by the private code points of the table's first edition. Browsers give them the characters
 * that came later.
 */
const firstEdition: readonly (readonly [code: number, codePoint: number])[] = [
  [0xa3a0, 0xe5e5],
  [0xa6d9, 0xe78d],
  [0xa6da, 0xe78e],
  [0xa6db, 0xe78f],
  [0xa6dc, 0xe790],
  [0xa6dd, 0xe791],
  [0xa6de, 0xe792],
  [0xa6df, 0xe793],
  [0xa6ec, 0xe794],
  [0xa6ed, 0xe795],
  [0xa6f3, 0xe796],
  [0xa8bc, 0xe7c7],
  [0xfe59, 0xe81e],
  [0xfe61, 0xe826],
  [0xfe66, 0xe82b],
  [0xfe67, 0xe82c],
  [0xfe6d, 0xe832],
  [0xfe7e, 0xe843],
  [0xfe90, 0xe854],
]

/** The browser has the table: each code is one character of its "gb18030". */
const decodeTable = once(() => {
  const codes: number[] = []
  for (let code = FIRST_CODE; code <= LAST_CODE; code++) {
    const trail = code & 0xff
    if (trail >= 0x40 && trail !== 0x7f && trail !== 0xff) codes.push(code)
  }
  const bytes = Uint8Array.from(codes.flatMap((code) => [code >> 8, code & 0xff]))
  const text = new TextDecoder('gb18030').decode(bytes)
  return new Map([...codes.map((code, i) => [code, text.charCodeAt(i)] as const), ...firstEdition])
})

const encodeTable = once(() => new Map(Array.from(decodeTable(), ([code, codePoint]) => [codePoint, code])))

function once<T>(make: () => T): () => T {
  let made: T | undefined
  return () => {
    made ??= make()
    return made
  }
}
