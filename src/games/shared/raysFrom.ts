/** Light that shines from a point in so many directions. */
export function raysFrom(x: number, y: number, count: number): string {
  const end = (turn: number) => {
    const angle = (2 * Math.PI * turn) / count
    return `${x + 900 * Math.cos(angle)} ${y + 900 * Math.sin(angle)}`
  }
  return Array.from({ length: count }, (_, at) => `M${x} ${y}L${end(at + 0.25)}L${end(at + 0.75)}Z`).join('')
}
