import { BreathWaveProcessor } from './BreathWaveProcessor'
import type { LitresPerSecond } from './units'

/** A breath with these flows. */
export function breathOf(flows: readonly LitresPerSecond[], paramG = 0): BreathWaveProcessor {
  const trial = new BreathWaveProcessor(paramG)
  for (const [index, flow] of flows.entries()) trial.addSample(index, 10 * flow, flow)
  return trial
}

export const steady = (flow: LitresPerSecond, samples: number) => Array<LitresPerSecond>(samples).fill(flow)

export const rise = (to: LitresPerSecond, samples: number) =>
  steady(to, samples).map((flow, at) => (flow * (at + 1)) / samples)

/** A forceful exhalation as a trainer measures it: a steep start, then a flow that halves every 0.35 seconds. */
export function exhalation(peakFlow: LitresPerSecond, samples: number): LitresPerSecond[] {
  const start = [0.15, 0.5, 0.85, 1].map((part) => part * peakFlow)
  return [...start, ...Array.from({ length: samples - 4 }, (_, at) => peakFlow * 0.961 ** (at + 1))]
}
