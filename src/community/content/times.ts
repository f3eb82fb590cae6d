import { backEndMoment } from '../../api'
import { localDate, twoDigits } from '../../platform/dates'
import { clockText } from '../../ui/texts/clockText'

const MINUTE = 60_000
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

/** When something was written, as comments and lists tell it. */
export function formatPostTime(text: string): string {
  const moment = backEndMoment(text)
  if (moment === undefined) return '时间格式错误'
  const now = Date.now()
  const isToday = localDate(new Date(moment)) === localDate(new Date(now))
  // Where the phone's clock is behind, something can come from tomorrow.
  const time = isToday ? moment : Math.min(moment, now)
  const elapsed = now - time
  if (isToday || elapsed === 0) {
    const written = new Date(time)
    return `今天 ${written.getHours()}:${twoDigits(written.getMinutes())}`
  }
  const days = Math.trunc(elapsed / DAY)
  if (days > 7) return localDate(new Date(time))
  return days > 0 ? `${days}天前` : `${Math.trunc(elapsed / HOUR)}小时前`
}

/** How long ago something was written, to the minute, as authors' names have it below them. */
export function formatElapsedTime(text = ''): string {
  const moment = backEndMoment(text)
  if (moment === undefined) return ''
  const elapsed = Math.trunc(Date.now() / MINUTE) * MINUTE - Math.trunc(moment / MINUTE) * MINUTE
  const days = Math.trunc(elapsed / DAY)
  if (days > 7) return text.slice(0, 'yyyy-MM-dd'.length)
  if (days > 1) return `${days}天前`
  if (days === 1) return '昨天'
  if (elapsed >= HOUR) return `${Math.trunc(elapsed / HOUR)}小时前`
  if (elapsed > 5 * MINUTE) return `${elapsed / MINUTE}分钟前`
  return '刚刚'
}

/** How long a video is, where that is known. */
export function videoDurationText(audioTime = ''): string {
  const seconds = /^\d+$/.test(audioTime) ? Number(audioTime) : 0
  return seconds > 0 ? clockText(seconds) : ''
}
