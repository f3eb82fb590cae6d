import { ChevronDown, ChevronLeft, ChevronRight, ChevronUp } from 'lucide-react'
import {
  type CSSProperties,
  type ReactNode,
  type UIEvent,
  useCallback,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react'
import { localDate } from '../../platform/dates'
import { isChineseLocale } from '../../platform/texts'
import { phrases } from '../phrases'
import styles from './Calendar.module.css'
import { type CalendarFormat, CalendarPages, type Weekday } from './calendarDays'

interface CalendarProps {
  format: CalendarFormat
  /** The month or week that has it shows. All days are written "yyyy-MM-dd". */
  focusedDay: string
  selectedDay: string
  /** Those that have records. */
  markedDays?: readonly string[]
  firstWeekday: Weekday
  /** Before and after these nothing can be chosen. */
  earliest: string
  latest: string
  /** In place of the month's name between its two arrows. */
  header?: ReactNode
  /** A line below the days. */
  note?: string
  /** Another month or week has come into view. */
  onFocus: (day: string) => void
  onSelect: (day: string) => void
  onFormat: (format: CalendarFormat) => void
}

/** A month or one week of days to choose from, with the others a swipe away. */
export function Calendar(props: CalendarProps) {
  const { format, focusedDay, selectedDay, firstWeekday, earliest, latest, onFocus, onFormat } = props
  const pages = useMemo(() => new CalendarPages(format, firstWeekday), [format, firstWeekday])
  const names = useMemo(dayNames, [])
  const first = pages.pageOf(earliest)
  const page = pages.pageOf(focusedDay)
  const last = pages.pageOf(latest)
  const count = last - first + 1
  const strip = useRef<HTMLDivElement>(null)
  /** Where the finger has got to, while `page` is still the one it came from. */
  const [reached, setReached] = useState(page)

  const placedWidth = useRef(0)
  const place = useCallback(() => {
    placedWidth.current = strip.current!.scrollWidth
    strip.current!.scrollLeft = ((page - first) * placedWidth.current) / count
  }, [page, first, count])
  // At once: a scroll of its own that ends after the next tap would pass for a swipe.
  useLayoutEffect(place, [place])

  const show = (other: number) => {
    if (pages.pageOf(selectedDay) === other) onFocus(selectedDay)
    // The first week may begin before it.
    else onFocus(other === first ? earliest : pages.firstDay(other))
  }
  const position = ({ currentTarget: { scrollLeft, scrollWidth } }: UIEvent) =>
    first + (count * scrollLeft) / scrollWidth
  const settle = (event: UIEvent) => {
    // The phone has been turned, and the browser may have stopped at another page.
    if (event.currentTarget.scrollWidth !== placedWidth.current) return place()
    const at = position(event)
    const nearest = Math.round(at)
    // Between two pages a movement hasn't ended: another one has taken over.
    if (nearest !== page && Math.abs(at - nearest) < 0.01) show(nearest)
  }

  const drawn = new Set([page, reached].flatMap((at) => [at - 1, at, at + 1]))
  const [otherFormat, formatText, FormatIcon] =
    format === 'month'
      ? (['week', '展示周', ChevronUp] as const)
      : (['month', '展示月', ChevronDown] as const)
  return (
    <section className={styles.calendar} aria-label="日历">
      {props.header ?? (
        <header className={styles.header}>
          <button type="button" aria-label="向前" disabled={page <= first} onClick={() => show(page - 1)}>
            <ChevronLeft />
          </button>
          <h2 aria-live="polite">{names.month(focusedDay)}</h2>
          <button type="button" aria-label="向后" disabled={page >= last} onClick={() => show(page + 1)}>
            <ChevronRight />
          </button>
        </header>
      )}
      <div className={styles.weekdays} aria-hidden>
        {new CalendarPages('week', firstWeekday).days(0).map((day) => (
          <span key={day}>{names.weekday(day)}</span>
        ))}
      </div>
      <div
        ref={strip}
        className={styles.strip}
        style={{ '--lines': pages.lines(page), '--pages': count } as CSSProperties}
        onScroll={(event) => setReached(Math.round(position(event)))}
        onScrollEnd={settle}
      >
        <div className={styles.pages}>
          {[...drawn]
            .filter((at) => at >= first && at <= last)
            .map((at) => (
              <div
                key={`${format} ${at}`}
                className={styles.page}
                style={{ '--at': at - first, '--gap': pages.column(pages.firstDay(at)) + 1 } as CSSProperties}
                inert={at !== page}
              >
                {pages.days(at).map((day) => (
                  // Naming a day takes long, and what lies beside the page is read to nobody.
                  <Day key={day} day={day} name={at === page ? names.day(day) : ''} {...props} />
                ))}
              </div>
            ))}
        </div>
      </div>
      {props.note && <p className={styles.note}>{phrases(props.note)}</p>}
      <button type="button" className={styles.format} onClick={() => onFormat(otherFormat)}>
        {formatText}
        <FormatIcon size={18} />
      </button>
    </section>
  )
}

interface DayProps extends CalendarProps {
  day: string
  name: string
}

function Day({ day, name, selectedDay, markedDays, earliest, latest, onSelect }: DayProps) {
  const isMarked = markedDays?.includes(day)
  return (
    <button
      type="button"
      className={styles.day}
      aria-label={name + (isMarked ? '，有记录' : '')}
      aria-pressed={day === selectedDay}
      aria-current={day === localDate() ? 'date' : undefined}
      disabled={day < earliest || day > latest}
      onClick={() => onSelect(day)}
    >
      <span>{Number(day.slice(-2))}</span>
      {isMarked && <i />}
    </button>
  )
}

/** How days are named in the user's language. Made once for all of them, for that takes longest. */
function dayNames() {
  const by = (options: Intl.DateTimeFormatOptions) => {
    const format = new Intl.DateTimeFormat(isChineseLocale() ? 'zh-CN' : 'en', {
      ...options,
      timeZone: 'UTC',
    })
    return (day: string) => format.format(new Date(day))
  }
  return {
    month: by({ year: 'numeric', month: 'long' }),
    weekday: by({ weekday: 'narrow' }),
    day: by({ month: 'long', day: 'numeric' }),
  }
}
