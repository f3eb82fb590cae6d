/**
 * Compares version names number by number, so that 2.0.10 is newer than 2.0.9: negative when `a` is older, positive
 * when it's newer. Missing numbers count as 0.
 */
export function compareVersions(a: string, b: string): number {
  const [left, right] = [a, b].map((version) =>
    version.split('.').map((part) => Number.parseInt(part, 10) || 0),
  )
  const length = Math.max(left.length, right.length)
  for (let at = 0; at < length; at++) {
    const difference = (left[at] ?? 0) - (right[at] ?? 0)
    if (difference) return difference
  }
  return 0
}
