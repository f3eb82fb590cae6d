import { expect, test } from 'vitest'
import { opaqueArea } from './cutPicture'

test('only what is transparent around the picture counts as its edge', () => {
  const rows = ['......', '.-----', '.-#..#', '.-..#.', '......']
  const alpha = { '.': 0, '-': 128, '#': 255 }
  const data = Uint8ClampedArray.from([...rows.join('')].flatMap((point) => [0, 0, 0, alpha[point as '#']]))
  expect(opaqueArea({ data, width: 6, height: 5 } as ImageData)).toEqual({ x: 2, y: 2, width: 4, height: 2 })
})
