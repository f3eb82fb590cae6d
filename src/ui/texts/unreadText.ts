/** How much is new, as a badge says it; nothing where nothing is. */
export function unreadText(count: number, most = 99): string | undefined {
  if (count <= 0) return undefined
  return count <= most ? String(count) : '···'
}
