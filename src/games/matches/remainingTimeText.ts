import { twoDigits } from '../../platform/dates'

/** How long a match still runs. */
export function remainingTimeText(seconds: number): string {
  if (seconds < 1) return '0天00小时00分钟00秒'
  const days = Math.floor(seconds / 86_400)
  const time = `${twoDigits((seconds / 3600) % 24)}小时${twoDigits((seconds / 60) % 60)}分钟${twoDigits(seconds % 60)}秒`
  return days > 0 ? `${days}天${time}` : time
}
