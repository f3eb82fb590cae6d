/*
 * Pins the band edges for whole scores: 4 is still easy, 5 and 6 are suitable, and 7 is too hard.
 */
import { expect, test } from 'vitest'
import { borgBand } from './borgBands'

test.each([
  [0, 3, '#30c22e', '当前难度对您来说较为轻松'],
  [4, 3, '#30c22e', '当前难度对您来说较为轻松'],
  [5, 2, '#f6b535', '您能较好地适应当前难度，请继续坚持训练！'],
  [6, 2, '#f6b535', '您能较好地适应当前难度，请继续坚持训练！'],
  [7, 1, '#ff4239', '当前难度对您来说稍微略高！'],
])('a training rated %d has %i stars', (score, stars, colour, advice) => {
  expect(borgBand(score)).toMatchObject({ stars, colour, advice })
})
