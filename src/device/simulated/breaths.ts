/** One sample of simulated lungs: pressure in cmH2O, flow in L/s. */
export interface Sample {
  readonly pressure: number
  readonly flow: number
}

/** What a breath is like at a moment of it, in seconds; nothing once it's over. */
export type Breath = (time: number) => Sample | undefined

export const patients = ['healthy', 'obstructive', 'weak', 'coughing'] as const
export type Patient = (typeof patients)[number]

/** A forced exhalation empties wide airways fast and narrow ones slowly: flow in L/s and seconds for each share. */
const lungs: Record<
  Patient,
  { fast: readonly [number, number]; slow: readonly [number, number]; inhale: number }
> = {
  healthy: { fast: [7.5, 0.45], slow: [0.5, 1.5], inhale: 5 },
  obstructive: { fast: [4.2, 0.25], slow: [0.8, 2.2], inhale: 3.5 },
  weak: { fast: [2.5, 0.6], slow: [0.2, 1.5], inhale: 1.8 },
  coughing: { fast: [7.5, 0.45], slow: [0.5, 1.5], inhale: 5 },
}

/** The trainer's own resistance. */
const resist = (flow: number, load = 3): Sample => ({ flow, pressure: load + 2 * flow })

/** People don't blow twice alike, but nearly. */
const strengthOf = (number: number) => [1, 0.97, 1.02][number % 3]

export function forcedExhalation(patient: Patient, number: number): Breath {
  const { fast, slow } = lungs[patient]
  return (time) => {
    if (time > 6.4) return undefined
    const opening = 1 - Math.exp(-time / 0.03)
    const flow = fast[0] * Math.exp(-time / fast[1]) + slow[0] * Math.exp(-time / slow[1])
    return resist(flow * opening * strengthOf(number) * (patient === 'coughing' ? cough(time) : 1))
  }
}

/** Closes the throat for a moment within the first second, and lets go with a burst. */
function cough(time: number): number {
  if (time < 0.5 || time > 0.75) return 1
  return time < 0.6 ? 0 : 2.5
}

export function forcedInhalation(patient: Patient, number: number): Breath {
  return swell(lungs[patient].inhale * strengthOf(number), 1.6, 3)
}

/** Against a load the flow is slower and the pressure is at least the load. */
export function trainingBreath(patient: Patient, load: number): Breath {
  const throat = patient === 'coughing' ? cough : undefined
  return swell(lungs[patient].inhale / (2 + load / 30), 2.4, load, throat)
}

/** Two short coughs out of full lungs. */
export function coughs(patient: Patient, number: number): Breath {
  const peak = lungs[patient].fast[0] * strengthOf(number)
  return (time) => {
    if (time > 1) return undefined
    const sinceCough = time % 0.5
    return resist(peak * (1 - Math.exp(-sinceCough / 0.01)) * Math.exp(-sinceCough / 0.08))
  }
}

/** Longer than anybody is asked to hold the breath. */
const HOLD = 12
/** What is drawn in slowly, in L/s. */
const SLOWLY = 0.5

/**
 * An inhalation through an inhaler of this load, then the breath held. It ends with full lungs, or after so many seconds.
 * Who has more than three of them is to draw in slowly; otherwise it's done with all strength.
 */
export function inhalerBreath(patient: Patient, load: number, seconds: number, number: number): Breath {
  const { fast, slow, inhale } = lungs[patient]
  const capacity = fast[0] * fast[1] + slow[0] * slow[1]
  const strength = inhale / (1 + load / 5)
  const flow = (seconds > 3 ? Math.min(strength, SLOWLY) : strength) * strengthOf(number)
  const inhaled = Math.min(seconds, capacity / flow)
  return (time) => {
    if (time > inhaled + HOLD) return undefined
    return resist(time < inhaled ? flow * Math.sin((Math.PI * time) / inhaled) ** 0.2 : 0)
  }
}

function swell(peak: number, seconds: number, load: number, throat = (_: number) => 1): Breath {
  return (time) =>
    time > seconds
      ? undefined
      : resist(peak * Math.sin((Math.PI * time) / seconds) ** 0.7 * throat(time), load)
}
