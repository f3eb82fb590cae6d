/** A number with at least one decimal: "2.0", "1.25". One that nobody knows is no 0. */
export const decimalText = (value?: number) =>
  value === undefined ? '--' : Number.isInteger(value) ? value.toFixed(1) : String(value)
