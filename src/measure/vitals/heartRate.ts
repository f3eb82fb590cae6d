/** What an oximeter sends every second: blood oxygen in percent, and heartbeats in a minute. */
export interface OximeterReading {
  readonly oxygen: number
  readonly rate: number
}

export const LOWEST_RATE = 60

/** Grey for too slow a heart, green, orange from 80 % of the way to the upper limit, red from there on. */
export function heartRateColour(rate: number, upper: number): string {
  if (rate < LOWEST_RATE) return '#333333'
  if (rate < Math.trunc((upper - LOWEST_RATE) * 0.8 + LOWEST_RATE)) return '#30c22e'
  return rate < upper ? '#f6b535' : '#fa5151'
}

/** How hard a heart works for its age: 0 hardly, 1 moderately, 2 hard, 3 too hard, 4 dangerously. */
export function heartRateZone(rate: number, age: number): 0 | 1 | 2 | 3 | 4 {
  const highest = 220 - age
  const share = (part: number) => Math.trunc(highest * part)
  if (rate >= highest) return 4
  if (rate >= share(0.9)) return 3
  if (rate > share(0.8)) return 2
  return rate < share(0.55) ? 0 : 1
}

/** As the back end keeps it: all readings, but the average and the highest only of rates within the limits. */
export interface HeartRateSummary {
  readonly oxygen_heartbeat: readonly (readonly [oxygen: number, rate: number])[]
  readonly avgHeartRate: number
  readonly maxHeartRate: number
}

export function heartRateSummary(readings: readonly OximeterReading[], upper: number): HeartRateSummary {
  const rates = ratesWithin(readings, upper)
  return {
    oxygen_heartbeat: readings.map(({ oxygen, rate }) => [oxygen, rate]),
    avgHeartRate: rates.length ? rates.reduce((sum, rate) => sum + rate) / rates.length : 0,
    maxHeartRate: Math.max(0, ...rates),
  }
}

/** How long the heart beat within its limits: each reading stands for a second. */
export const effectiveSeconds = (readings: readonly OximeterReading[], upper: number) =>
  ratesWithin(readings, upper).length

const ratesWithin = (readings: readonly OximeterReading[], upper: number) =>
  readings.map(({ rate }) => rate).filter((rate) => rate >= LOWEST_RATE && rate <= upper)
