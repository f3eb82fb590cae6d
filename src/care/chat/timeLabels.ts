import { twoDigits } from '../../platform/dates'
import type { AnyCard, ChatMessage } from './ChatMessage'

/** Messages that come within a minute need their time only once. */
const GAP = 60_000

/**
 * What stands above each message: its time, unless it comes right after another one. `mediaApart` compares pictures only with
 * pictures and videos with videos.
 */
export function timeLabels(
  messages: readonly ChatMessage<AnyCard>[],
  { mediaApart = false, now = new Date() } = {},
): (string | undefined)[] {
  const lastTimes = new Map<string, number>()
  return messages.map(({ time, content: { kind } }) => {
    if (kind === 'unknown') return undefined
    const row = mediaApart && (kind === 'picture' || kind === 'video') ? kind : 'text'
    const last = lastTimes.get(row)
    lastTimes.set(row, time)
    const isLabelled = kind === 'notice' || last === undefined || Math.abs(time - last) > GAP
    return isLabelled ? timeText(new Date(time), now) : undefined
  })
}

function timeText(moment: Date, now: Date): string {
  if (moment.toDateString() === now.toDateString())
    return `${twoDigits(moment.getHours())}:${twoDigits(moment.getMinutes())}`
  const day = `${twoDigits(moment.getMonth() + 1)}月${twoDigits(moment.getDate())}日`
  return moment.getFullYear() === now.getFullYear() ? day : `${moment.getFullYear()}年${day}`
}
