/**
 * The number under which a trainer knows a version such as "1.2.0.7": the sum of its three or four parts. Of any other
 * count only the first two are added.
 */
export function versionNumber(version: string): number {
  const parts = version.trim().split('.')
  if (parts.length < 2) return 0
  const counted = parts.length === 3 || parts.length === 4 ? parts : parts.slice(0, 2)
  return counted.reduce((sum, part) => sum + (/^\s*[-+]?\d+\s*$/.test(part) ? Number(part) : 0), 0)
}
