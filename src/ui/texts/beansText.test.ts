import { expect, test } from 'vitest'
import { beansText } from './beansText'

test.each([
  [99.5, '100'],
  ['9.6', '10'],
  [-2.5, '-3'],
  [1200, '1200'],
  ['', '0'],
  ['很多', '0'],
  [undefined, '0'],
])('%j beans are %s', (value, text) => {
  expect(beansText(value)).toBe(text)
})
