import { expect, test } from 'vitest'
import { decreaseBet, increaseBet } from './bet'

const most = '不能再多了，本场次最多可参与【50】呼吸豆'
const least = '不能再少了，本场次最少可参与【10】呼吸豆'

test.each([
  ['up to the limit', increaseBet, 10, 40, { bet: 50 }],
  ['beyond the limit', increaseBet, 10, 50, { bet: 50, toast: most }],
  ['over the limit with one step', increaseBet, 15, 40, { bet: 50, toast: most }],
  ['up from the smallest stake', increaseBet, 15, undefined, { bet: 25 }],
  ['down to the smallest stake', decreaseBet, 10, 20, { bet: 10 }],
  ['below the smallest stake', decreaseBet, 10, undefined, { bet: 10, toast: least }],
  ['below it with one step', decreaseBet, 15, 20, { bet: 10, toast: least }],
])('a stake goes %s', (_, change, pk_bet_add, bet, changed) => {
  expect(change({ pk_bet_num: 10, pk_bet_max: 50, pk_bet_add }, bet)).toEqual(changed)
})
