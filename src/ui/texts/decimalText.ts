/** A number with at least one decimal: "2.0", "1.25". */
export const decimalText = (value: number) => (Number.isInteger(value) ? value.toFixed(1) : String(value))
