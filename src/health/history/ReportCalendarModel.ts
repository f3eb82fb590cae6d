import { apiGet } from '../../api'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { localDate } from '../../platform/dates'
import { type CalendarFormat, CalendarPages, type Weekday } from '../../ui/controls/calendarDays'
import { DayHistoryPage, type ReportCalendarArgs } from '../pages'

export const MONDAY: Weekday = 1

const TESTS = 1

export class ReportCalendarModel extends PageModel<ReportCalendarArgs> {
  format: CalendarFormat = 'month'
  focusedDay = localDate()
  selectedDay = localDate()
  markedDays: readonly string[] = []
  private loads = 0

  override start() {
    this.loadMarkedDays()
  }

  readonly show = (focusedDay: string) => {
    this.focusedDay = focusedDay
    this.loadMarkedDays()
  }

  readonly setFormat = (format: CalendarFormat) => {
    this.format = format
    this.loadMarkedDays()
  }

  readonly openDay = (date: string) => {
    this.selectedDay = date
    this.focusedDay = date
    this.notify()
    openPage(DayHistoryPage, { person: this.args.person, date })
  }

  /** What was marked stays until all that shows is known. */
  readonly loadMarkedDays = async () => {
    const load = ++this.loads
    this.setIdle()
    try {
      const months = await Promise.all(this.shownMonths().map((month) => this.fetchReportDates(month)))
      if (load !== this.loads) return
      this.markedDays = months.flat()
      this.notify()
    } catch (error) {
      if (load === this.loads) this.setError(error)
    }
  }

  /** A week can belong to two. */
  private shownMonths(): string[] {
    const pages = new CalendarPages(this.format, MONDAY)
    const days = pages.days(pages.pageOf(this.focusedDay))
    return [...new Set(days.map((day) => day.slice(0, 'yyyy-MM'.length)))]
  }

  /** The days of a month that have reports; those known before where the answer names none. */
  private async fetchReportDates(date: string): Promise<string[]> {
    const { person, type, trainModel } = this.args
    const kind = { type, ...(type !== TESTS && { train_model: trainModel }) }
    const query = { date, jzrid: String(person.id), ...kind }
    const data = (await apiGet('breath/report/statistical/date', query, { signal: this.signal })).orThrow()
    if (!Array.isArray(data)) return this.markedDays.filter((day) => day.startsWith(date))
    return data.filter((day) => typeof day === 'string')
  }
}
