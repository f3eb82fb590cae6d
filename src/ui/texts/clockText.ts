import { twoDigits } from '../../platform/dates'

/** 312 seconds read 0:05:12. */
export const clockText = (seconds: number) =>
  `${Math.floor(seconds / 3600)}:${twoDigits((seconds / 60) % 60)}:${twoDigits(seconds % 60)}`
