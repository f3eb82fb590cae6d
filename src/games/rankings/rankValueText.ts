import type { GameRankEntry } from './GameRankEntry'

/** What a board of this type compares, as it's written. */
export function rankValueText(type: number, entry: Partial<GameRankEntry>): string {
  const { fightingValue, jifen, distance, fvc, mip, incrementValue } = entry
  if (type === 7) return mip === undefined ? '0' : Number.isInteger(mip) ? mip.toFixed(1) : String(mip)
  const values: Record<number, number | undefined> = {
    4: jifen,
    5: distance,
    6: fvc,
    8: jifen,
    9: incrementValue,
  }
  return String((type in values ? values[type] : fightingValue) ?? 0)
}
