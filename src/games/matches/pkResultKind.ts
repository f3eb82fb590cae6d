import { toNumber } from '../../api/read'
import type { PkPlayer } from './matchRecords'

/** How a match has ended for a player: 1 among the first three, 2 behind them, 3 without a result. */
export function pkResultKind({
  rank,
  best_score,
}: Pick<PkPlayer, 'rank' | 'best_score'>): 1 | 2 | 3 | undefined {
  if (rank === undefined) return undefined
  if (rank >= 1 && rank <= 3) return 1
  const best = toNumber(best_score)
  return best === undefined ? undefined : best > 0 ? 2 : 3
}
