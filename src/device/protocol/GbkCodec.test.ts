import { createHash } from 'node:crypto'
import { expect, test } from 'vitest'
import { GbkCodec } from './GbkCodec'

const bytes = (hex: string) => [...Buffer.from(hex.replaceAll(' ', ''), 'hex')]

test.each([
  ['', ''],
  ['A1', '41 31'],
  ['张三', 'd5c5 c8fd'],
  ['张·三', 'd5c5 c8fd'],
  ['王é😀', 'cdf5'],
  ['一龥\u9fa6', 'd2bb fd9b'],
  ['\u007f\u0080\u0081', '7f 80'],
  ['（：＄～', 'a3a8 a3ba a1e7 a1ab'],
  ['\uff5f\uff60\uff61。', ''],
])('encodes %j', (text, hex) => {
  expect(GbkCodec.encode(text)).toEqual(bytes(hex))
})

test.each([
  ['41 b0a1 42', 'A啊B'],
  ['80', '\u0080'],
  ['8140 fe9f', '\u4e02\u4dae'],
  ['8220', '\0'],
  ['8120 fea0 ff41', ''],
  ['a8bc a6d9 a6f3 fe59 a2e3 a98a', '\ue7c7\ue78d\ue796\ue81e\u20ac\u2ff0'],
  ['aaa1 fdfe a7a0 d7fa a1aa a3a4', '\ue000\ue467\ue765\ue810—￥'],
])('decodes %s', (hex, text) => {
  expect(GbkCodec.decode(bytes(hex))).toBe(text)
})

test('refuses a text that ends in the middle of a character', () => {
  expect(() => GbkCodec.decode([0x41, 0xb0])).toThrow(RangeError)
})

test('holds the whole code table of the first edition', () => {
  const codes = Array.from({ length: 0xfe9f - 0x8140 + 1 }, (_, i) => 0x8140 + i)
  const text = GbkCodec.decode(codes.flatMap((code) => [code >> 8, code & 0xff]))
  expect(new Set(text).size).toBe(23_845 + 1)
  expect(createHash('sha256').update(text, 'utf16le').digest('hex')).toBe(
    '05e066b411bbfd67e46e982ccdbccceed9f28cc589301ef861e18308f0c66aed',
  )
})
