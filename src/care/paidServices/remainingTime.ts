import { backEndMoment } from '../../api'

const MINUTE = 60
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

/** How long it is until a moment: nothing once it has passed, or when no moment is given. */
export function formatRemainingTime(text?: string, { now = Date.now(), daysOnly = false } = {}): string {
  if (!text?.trim()) return ''
  const moment = backEndMoment(text)
  if (moment === undefined) return '时间格式错误'

  const seconds = Math.trunc((moment - now) / 1000)
  if (seconds < 1) return ''
  const days = Math.floor(seconds / DAY)
  if (daysOnly) return `${Math.max(1, days)}天`

  const parts = [
    seconds >= DAY && `${days}天`,
    seconds >= HOUR && `${Math.floor((seconds % DAY) / HOUR)}小时`,
    seconds >= MINUTE && `${Math.floor((seconds % HOUR) / MINUTE)}分钟`,
    `${seconds % MINUTE}秒`,
  ]
  return parts.filter(Boolean).join('')
}

/** The same for a number of seconds, in short: what is 0 is left out. */
export function formatCountdownSeconds(seconds: number): string {
  if (seconds < 1) return '0'
  if (seconds <= MINUTE) return `${seconds}秒`
  const hours = Math.floor(seconds / HOUR)
  const minutes = Math.floor((seconds % HOUR) / MINUTE)
  return `${hours ? `${hours}小时` : ''}${minutes ? `${minutes}分` : ''}${seconds % MINUTE}秒`
}
