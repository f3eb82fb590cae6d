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
