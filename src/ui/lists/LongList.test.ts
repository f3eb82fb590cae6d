/*
 * Checks that repeated keys become unique without dropping a row: the later twins turn into `a 2`
 * and `a 3`.
 */
import { createElement } from 'react'
import { expect, test } from 'vitest'
import { withOwnKeys } from './LongList'

test('a row that comes twice stays, with a key of its own', () => {
  const rows = withOwnKeys(['a', 'b', 'a', 'a'].map((key) => createElement('li', { key })))
  expect(new Set(rows.map(({ key }) => key)).size).toBe(4)
})
