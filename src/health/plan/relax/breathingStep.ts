export const BreathPhase = { stopped: 0, inhale: 1, hold: 2, exhale: 3 } as const
export type BreathPhase = (typeof BreathPhase)[keyof typeof BreathPhase]

export interface BreathingStep {
  /** Counts from 1. */
  repetition: number
  phase: BreathPhase
  /** Goes down to 0, which takes a second like every other number. */
  countdown: number
}

/** What somebody does who began to breathe along so many seconds ago. */
export function breathingStep(seconds: number): BreathingStep {
  const repetition = Math.floor(seconds / 22) + 1
  const second = Math.floor(seconds) % 22
  if (second < 5) return { repetition, phase: BreathPhase.inhale, countdown: 4 - second }
  if (second < 13) return { repetition, phase: BreathPhase.hold, countdown: 12 - second }
  return { repetition, phase: BreathPhase.exhale, countdown: 21 - second }
}
