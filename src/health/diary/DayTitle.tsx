import { localDate, partsOfDate } from '../../platform/dates'

/** Names the day to which a page records, unless that's today: its calendar is out of sight further down. */
export function DayTitle({ day, title }: { day: string; title: string }) {
  const [, month, date] = partsOfDate(day)
  return (
    <>
      {day !== localDate() && `${month}月${date}日`}
      <wbr />
      {title}
    </>
  )
}
