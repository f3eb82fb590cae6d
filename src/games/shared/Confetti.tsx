/** Light that shines from a point in so many directions. */
export function raysFrom(x: number, y: number, count: number): string {
  const end = (turn: number) => {
    const angle = (2 * Math.PI * turn) / count
    return `${x + 900 * Math.cos(angle)} ${y + 900 * Math.sin(angle)}`
  }
  return Array.from({ length: count }, (_, at) => `M${x} ${y}L${end(at + 0.25)}L${end(at + 0.75)}Z`).join('')
}

interface ConfettiProps {
  pieces: readonly (readonly [x: number, y: number, turn: number])[]
  /** They take turns. */
  colours: readonly string[]
}

export const Confetti = ({ pieces, colours }: ConfettiProps) =>
  pieces.map(([x, y, turn], at) => (
    <rect
      key={x}
      width="16"
      height="8"
      rx="2"
      fill={colours[at % colours.length]}
      opacity=".9"
      transform={`translate(${x} ${y}) rotate(${turn})`}
    />
  ))
