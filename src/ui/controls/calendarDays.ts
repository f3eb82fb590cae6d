import { dateText, partsOfDate } from '../../platform/dates'

export type CalendarFormat = 'month' | 'week'

/** Sunday is 0. */
export type Weekday = 0 | 1 | 2 | 3 | 4 | 5 | 6

const DAY = 86_400_000
const THURSDAY = 4

/** Days are written "yyyy-MM-dd", which no time zone moves. They count from 1 January 1970, a Thursday. */
const numberOf = (day: string) => Date.parse(day) / DAY
const dayAt = (number: number) => new Date(number * DAY).toISOString().slice(0, 10)

/** How the days fall into the pages of a calendar, each a month or a week. Pages are numbered in their order. */
export class CalendarPages {
  constructor(
    private readonly format: CalendarFormat,
    private readonly firstWeekday: Weekday,
  ) {}

  pageOf(day: string): number {
    if (this.format === 'week') return this.weekOf(day)
    const [year, month] = partsOfDate(day) as [number, number]
    return 12 * year + month - 1
  }

  firstDay(page: number): string {
    if (this.format === 'week') return dayAt(7 * page - THURSDAY + this.firstWeekday)
    return dateText([Math.floor(page / 12), (page % 12) + 1, 1])
  }

  days(page: number): string[] {
    const first = numberOf(this.firstDay(page))
    const count = numberOf(this.firstDay(page + 1)) - first
    return Array.from({ length: count }, (_, at) => dayAt(first + at))
  }

  /** In which of the seven columns a day stands, from 0. */
  column(day: string): number {
    return this.sinceFirstWeekday(day) % 7
  }

  /** How many lines its days take. */
  lines(page: number): number {
    const days = this.days(page)
    return Math.ceil((this.column(days[0]!) + days.length) / 7)
  }

  private weekOf(day: string): number {
    return Math.floor(this.sinceFirstWeekday(day) / 7)
  }

  private sinceFirstWeekday(day: string): number {
    return numberOf(day) + THURSDAY - this.firstWeekday
  }
}
