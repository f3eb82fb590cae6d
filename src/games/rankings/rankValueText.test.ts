import { expect, test } from 'vitest'
import { GameRankEntry } from './GameRankEntry'
import { rankValueText } from './rankValueText'

const entry = GameRankEntry.fromJson({
  fighting_value: '420',
  increment_value: 24,
  jifen: 96,
  distance: 412,
  FVC: 3120,
  MIP: '85',
})

test.each([
  [1, '420', '0'],
  [3, '420', '0'],
  [4, '96', '0'],
  [5, '412', '0'],
  [6, '3120', '0'],
  [7, '85.0', '0'],
  [8, '96', '0'],
  [9, '24', '0'],
  [10, '420', '0'],
])('board %i shows %s, and %s where nothing is known', (type, value, unknown) => {
  expect(rankValueText(type, entry)).toBe(value)
  expect(rankValueText(type, {})).toBe(unknown)
})

test('a value that is no whole number costs the others nothing', () => {
  const odd = GameRankEntry.fromJson({ distance: 12.5, rank: '', MIP: 85.6, gameRecrd: { memberId: 3 } })
  expect(odd).toMatchObject({
    distance: undefined,
    rank: undefined,
    mip: 85.6,
    gameRecord: { memberId: '3' },
  })
  expect(rankValueText(7, odd)).toBe('85.6')
})
