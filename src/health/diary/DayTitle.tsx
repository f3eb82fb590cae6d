import { localDate, partsOfDate } from '../../platform/dates'

/**
 * Names the day to which a page records, unless that's today: its calendar is out of sight further down. However large the
 * letters, that takes no second line, which would move the calendar away from the finger.
 */
export function DayTitle({ day, title }: { day: string; title: string }) {
  const [, month, date] = partsOfDate(day)
  return (
    <>
      {day !== localDate() && (
        <span style={{ fontSize: 'calc(1em / var(--text-excess))' }}>{`${month}月${date}日`}</span>
      )}
      <wbr />
      {title}
    </>
  )
}
