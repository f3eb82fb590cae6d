/** Request data: texts when it came as a plain query, JSON values when it came encrypted. */
export type Fields = Record<string, unknown>

export function text(value: unknown): string {
  return value === undefined || value === null ? '' : String(value)
}

export function wholeNumber(value: unknown, otherwise = 0): number {
  const number = Number.parseInt(text(value), 10)
  return Number.isNaN(number) ? otherwise : number
}
