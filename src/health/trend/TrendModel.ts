import { openPage } from '../../navigation/navigator'
import type { TabModel } from '../../navigation/tabModule'
import { lookupText } from '../../platform/texts'
import { HomeTab, HomeTabSelectedEvent } from '../../session/events'
import { currentPatient, ensurePatient, patients } from '../../session/patients'
import { ensureLoggedIn } from '../../session/session'
import { BaseModel } from '../../ui/BaseModel'
import { ReportCalendarPage } from '../pages'
import { type ShownIndicator, TrendRangeModel, trendIndicators } from './TrendRangeModel'

/** How the person measured has developed. All ranges show the same indicator. */
export class TrendModel extends BaseModel implements TabModel {
  readonly ranges = [
    this.part(new TrendRangeModel('weektrend', 5)),
    this.part(new TrendRangeModel('monthtrend', 1)),
    this.part(new TrendRangeModel('seasontrend', 2)),
  ]
  /** The place of the one that shows. */
  shown = 0
  indicator: ShownIndicator = trendIndicators[0]
  private patientId?: number
  /** Nobody waits for a range that hasn't been looked at. */
  private readonly opened = new Set([this.ranges[0]])

  start() {
    this.on(HomeTabSelectedEvent, ({ tab }) => tab === HomeTab.history && this.update())
    this.follow(patients, () => currentPatient()?.id !== this.patientId && this.update())
    this.update()
  }

  readonly selectRange = (at: number) => {
    this.shown = at
    this.notify()
    const range = this.ranges[at]
    if (!range || (this.opened.has(range) && range.viewState !== 'error')) return
    this.opened.add(range)
    range.show(this.patientId, this.indicator)
  }

  selectIndicator(indicator: ShownIndicator) {
    if (indicator === this.indicator) return
    this.indicator = indicator
    this.notify()
    this.update()
  }

  openCalendar() {
    return this.once(async () => {
      if (!ensureLoggedIn()) return
      const person = await ensurePatient(lookupText('nodata'))
      if (person) await openPage(ReportCalendarPage, { person, type: 0, trainModel: 0 })
    })
  }

  private update() {
    this.patientId = currentPatient()?.id
    for (const range of this.opened) range.show(this.patientId, this.indicator)
  }
}
