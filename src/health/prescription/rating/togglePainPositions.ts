/** Takes these parts of the body in, or out where they're in already. They stay in the order in which they came. */
export function togglePainPositions(positions: readonly number[], codes: readonly number[]): number[] {
  const added = codes.filter((code) => !positions.includes(code))
  return [...positions.filter((code) => !codes.includes(code)), ...added]
}
