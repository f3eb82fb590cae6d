import { toNumber } from '../../api/read'

/** An amount of breathing beans, which are whole: from a number, its text or nothing. */
export function beansText(value?: number | string): string {
  const beans = toNumber(value) ?? 0
  return String(Math.sign(beans) * Math.round(Math.abs(beans)))
}
