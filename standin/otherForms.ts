import { asObject } from '../src/api/json'

/** The same answer with every plain value in it written in another way. */
const rewrite = (change: (value: unknown) => unknown) => {
  const write = (value: unknown): unknown => {
    if (Array.isArray(value)) return value.map(write)
    const json = asObject(value)
    if (!json) return change(value)
    return Object.fromEntries(Object.entries(json).map(([key, held]) => [key, write(held)]))
  }
  return write
}

/** As a back end writes it that knows no numbers. */
export const inTexts = rewrite((value) => (typeof value === 'number' ? String(value) : value))

/** As one does that takes whatever looks like a number for one, and has 0 where there's no date. */
export const inNumbers = rewrite((value) => {
  if (typeof value !== 'string' || !value) return value
  if (/^\d{4}-\d\d-\d\d/.test(value)) return 0
  return Number.isNaN(Number(value)) ? value : Number(value)
})
