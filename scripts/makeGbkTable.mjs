// Writes src/text/gbkTable.ts: the code points of all two-byte GBK codes, as GB 18030-2000 maps them.
// Run it again only when the table's form changes: node scripts/makeGbkTable.mjs
import { writeFileSync } from 'node:fs'

// Later editions gave these codes real characters. Trainers know them by their first, private code points.
const firstEdition = new Map([
  [0xa3a0, 0xe5e5],
  [0xa8bc, 0xe7c7],
  [0xfe59, 0xe81e],
  [0xfe61, 0xe826],
  [0xfe66, 0xe82b],
  [0xfe67, 0xe82c],
  [0xfe6d, 0xe832],
  [0xfe7e, 0xe843],
  [0xfe90, 0xe854],
])
const punctuation = [0xa6d9, 0xa6da, 0xa6db, 0xa6dc, 0xa6dd, 0xa6de, 0xa6df, 0xa6ec, 0xa6ed, 0xa6f3]
for (const [i, code] of punctuation.entries()) firstEdition.set(code, 0xe78d + i)

const decoder = new TextDecoder('gb18030')
const codePointOf = (lead, trail) =>
  firstEdition.get(lead * 256 + trail) ?? decoder.decode(Uint8Array.of(lead, trail)).codePointAt(0)

/**
 * Each code point as its distance from the one before: most are near neighbours and take one character. Digits of
 * five bits, the lowest first, a sixth bit when another follows; the very lowest bit is the sign.
 */
function distance(from, to) {
  let rest = Math.abs(to - from) * 2 + (to < from ? 1 : 0)
  let digits = ''
  do {
    digits += String.fromCharCode(FIRST_DIGIT + (rest % 32) + (rest >= 32 ? 32 : 0))
    rest = Math.floor(rest / 32)
  } while (rest > 0)
  return digits
}
const FIRST_DIGIT = 0x3f

let table = ''
let previous = 0
for (let lead = 0x81; lead <= 0xfe; lead++) {
  for (let trail = 0x40; trail <= 0xfe; trail++) {
    if (trail === 0x7f || lead * 256 + trail > 0xfe9f) continue
    const codePoint = codePointOf(lead, trail)
    table += distance(previous, codePoint)
    previous = codePoint
  }
}

const file = new URL('../src/text/gbkTable.ts', import.meta.url)
const literal = table.replaceAll('\\', '\\\\')
writeFileSync(
  file,
  `// Written by scripts/makeGbkTable.mjs, which explains the form.\nexport const gbkDistances =\n  '${literal}'\n`,
)
