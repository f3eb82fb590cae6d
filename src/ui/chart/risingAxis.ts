import { ticks } from './geometry'
import type { LineAxis } from './LineChart'

/** An axis that rises from 0 in round steps, as far as the highest value needs. */
export function risingAxis(values: readonly number[]): LineAxis {
  const highest = Math.max(0, ...values) || 1
  // Between whole numbers there are no steps.
  const step = Math.max(roundStep(highest / 4), values.every(Number.isInteger) ? 1 : 0)
  const to = step * Math.ceil(highest / step - 1e-6)
  return { from: 0, to, ticks: ticks(0, to, step).map((at) => ({ at, text: plain(at) })) }
}

/** The next step up among 1, 2, 5, 10, 20, 50 … */
export function roundStep(step: number): number {
  const power = 10 ** Math.floor(Math.log10(step))
  return power * ([1, 2, 5].find((factor) => factor * power >= step * (1 - 1e-6)) ?? 10)
}

/** Without what adding up steps leaves behind. */
export const plain = (value: number) => String(Number(value.toPrecision(6)))
