import { expect, test } from 'vitest'
import { galleryJpegQuality, jpegQuality, shrunkSize } from './compressImage'

test.each([
  [204_799, undefined],
  [204_800, 100],
  [262_144, 100],
  [262_145, 90],
  [600_000, 80],
  [4_194_304, 60],
  [5_000_000, 50],
])('a picture of %i bytes is written at quality %s', (size, quality) => {
  expect(jpegQuality(size)).toBe(quality)
})

test.each([
  [204_799, undefined],
  [204_800, 95],
  [4_194_304, 95],
  [5_000_000, 92],
  [8_388_608, 92],
  [8_388_609, 90],
])('one of %i bytes that others will look at is written at quality %s', (size, quality) => {
  expect(galleryJpegQuality(size)).toBe(quality)
})

test.each([
  { photo: [3000, 4000], shrinksTo: [810, 1080] },
  { photo: [4000, 3000], shrinksTo: [1440, 1080] },
  { photo: [1200, 9000], shrinksTo: [600, 4500] },
  { photo: [500, 4000], shrinksTo: [500, 4000] },
])('$photo shrinks to $shrinksTo', ({ photo: [width, height], shrinksTo }) => {
  expect(shrunkSize(width!, height!)).toEqual(shrinksTo)
})
