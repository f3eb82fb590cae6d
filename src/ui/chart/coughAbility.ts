/** The ends of the three bands, in L/min. Each band takes a third of the gauge. */
const bandEnds = [0, 160, 270, 400] as const

/** Where a peak flow lies on the gauge, from 0 at its left end to 1 at its right end. */
export function coughAbilityPosition(peakFlow: number): number {
  const band = peakFlow <= bandEnds[1] ? 0 : peakFlow <= bandEnds[2] ? 1 : 2
  const [from, to] = [bandEnds[band], bandEnds[band + 1]!]
  return Math.min(1, (band + (peakFlow - from) / (to - from)) / 3)
}
