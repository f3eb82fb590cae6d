/** How much of the "功力" that the next tree takes somebody has, from 0 to 1. */
export function growthShare(fightingValue: number, needed: number): number {
  if (fightingValue <= 0) return 0
  return needed > fightingValue ? fightingValue / needed : 1
}
