import { twoDigits } from '../../platform/dates'

/** 75 seconds read 01’15’’. */
export function minuteSecondText(seconds: number): string {
  return `${twoDigits(seconds / 60)}’${twoDigits(seconds % 60)}’’`
}

/** How much of a target was reached, from 0 to 1. Of none nothing was. */
export function completionRate(effectiveSeconds: number, targetMinutes: number): number {
  return targetMinutes > 0 ? Math.min(1, Math.max(0, effectiveSeconds / (targetMinutes * 60))) : 0
}
