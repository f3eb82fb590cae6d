import type { PkConfig } from './matchRecords'

type Limits = Pick<PkConfig, 'pk_bet_num' | 'pk_bet_max' | 'pk_bet_add'>

export interface Bet {
  bet: number
  /** Says that the user has asked for more, or less, than is possible. */
  toast?: string
}

/** A stake that hasn't been chosen yet is the smallest one. */
export function increaseBet(config: Limits, bet = config.pk_bet_num): Bet {
  const { pk_bet_add, pk_bet_max } = config
  if (bet + pk_bet_add <= pk_bet_max) return { bet: bet + pk_bet_add }
  return { bet: pk_bet_max, toast: `不能再多了，本场次最多可参与【${pk_bet_max}】呼吸豆` }
}

export function decreaseBet(config: Limits, bet = config.pk_bet_num): Bet {
  const { pk_bet_add, pk_bet_num } = config
  if (bet - pk_bet_add >= pk_bet_num) return { bet: bet - pk_bet_add }
  return { bet: pk_bet_num, toast: `不能再少了，本场次最少可参与【${pk_bet_num}】呼吸豆` }
}
