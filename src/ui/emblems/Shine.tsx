/** Light from the upper left on whatever is filled with `url(#id)`, from its bright side to its dark one. */
export const Shine = ({ id, colours }: { id: string; colours: readonly string[] }) => (
  <linearGradient id={id} x1=".15" y1=".08" x2=".85" y2=".95">
    {colours.map((colour, at) => (
      <stop key={colour} offset={at / (colours.length - 1)} stopColor={colour} />
    ))}
  </linearGradient>
)
