/** Two minutes, in samples. */
const LONGEST = 60_000

/**
 * Which samples of a therapy are saved, from `start` up to but not including `end`: two minutes around the moment of the
 * highest frequency, which in what is saved has the index answered. Where that moment lies too near the end, all of them.
 */
export function savedVibrationWindow(count: number, maxFrequencyIndex: number) {
  const start = maxFrequencyIndex - LONGEST / 2
  if (start <= 0) return { start: 0, end: Math.min(count, LONGEST), maxFrequencyIndex }
  if (start + LONGEST > count) return { start: 0, end: count, maxFrequencyIndex }
  return { start, end: start + LONGEST, maxFrequencyIndex: LONGEST / 2 }
}
