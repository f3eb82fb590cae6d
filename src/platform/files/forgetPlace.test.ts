import { expect, test } from 'vitest'
import { forgetPlace } from './forgetPlace'

const latin1 = (text: string) => Array.from(text, (letter) => letter.charCodeAt(0))
const asText = (file: ArrayBuffer) => new TextDecoder('latin1').decode(file)

/** A JPEG of no size, with these notes in its header. */
function jpeg(...notes: number[][]): ArrayBuffer {
  const segments = notes.flatMap((bytes) => [0xff, 0xe1, 0, bytes.length + 2, ...bytes])
  return new Uint8Array([0xff, 0xd8, ...segments, 0xff, 0xda, ...latin1('picture')]).buffer
}

/** A photo that was taken upright, at a latitude and on a day. */
function exif(isLittle: boolean): number[] {
  const number = (length: number) => (value: number) => {
    const bytes = Array.from({ length }, (_, at) => (value >> (8 * at)) & 255)
    return isLittle ? bytes : bytes.reverse()
  }
  const [short, long] = [number(2), number(4)]
  const entry = (tag: number, type: number, count: number, value: number[]) =>
    [short(tag), short(type), long(count), value].flat()
  return [
    ...latin1(`Exif\0\0${isLittle ? 'II' : 'MM'}`),
    ...[short(42), long(8)].flat(),
    ...[short(2), entry(0x112, 3, 1, [...short(6), 0, 0]), entry(0x8825, 4, 1, long(38)), long(0)].flat(),
    ...[short(2), entry(1, 2, 2, latin1('N\0\0\0')), entry(2, 5, 3, long(68)), long(0)].flat(),
    ...latin1('a latitude of 24 bytes..after'),
  ]
}

test.each([true, false])(
  'a photo tells how it was held, but not where (little end first: %s)',
  (isLittle) => {
    const photo = jpeg(exif(isLittle))
    const before = asText(photo)
    forgetPlace(photo)
    expect(asText(photo)).toBe(before.slice(0, 50) + '\0'.repeat(54) + before.slice(104))
  },
)

test('nor does what a program has written about it', () => {
  const xmp = `http://ns.adobe.com/xap/1.0/\0<x exif:GPSLatitude="39,54.5N" tiff:Model="P"><exif:GPSAltitude>44</exif:GPSAltitude></x>`
  const photo = jpeg(latin1(xmp))
  forgetPlace(photo)
  expect(asText(photo)).toContain(xmp.replace('39,54.5N', ' '.repeat(8)).replace('44', '  '))
})

test.each([['GIF89a'], ['\xff\xd8'], ['\xff\xd8\xff\xe1\0\x0eExif\0\0II\x2a\0\xff']])(
  'what is no whole JPEG stays as it is: %j',
  (text) => {
    const file = new Uint8Array(latin1(text)).buffer
    forgetPlace(file)
    expect(asText(file)).toBe(text)
  },
)
