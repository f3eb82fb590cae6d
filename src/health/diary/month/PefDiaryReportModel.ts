/*
 * Keeps the month, the tab and the two lists behind the asthma diary report. A change of month
 * goes through the private `show`, which hands the same yyyy-MM to both lists and then notifies
 * the page. Each list remembers that month, so a later load, for another patient or after a saved
 * peak flow, asks for the same one. The lists load and fail independently of each other.
 */
import { apiGet, recordsOf } from '../../../api'
import type { RecordField } from '../../../api/read'
import { bodyOf, predictedPef } from '../../../measure/breath'
import { goBack } from '../../../navigation/navigator'
import { PageModel } from '../../../navigation/Page'
import { dateText } from '../../../platform/dates'
import { turnToLandscape } from '../../../platform/turnToLandscape'
import { patients } from '../../../session/patients'
import { PeakFlowSavedEvent } from '../../../store'
import { chooseOption } from '../../../ui/pickers/chooseOnWheels'
import { PatientRecordModel } from '../../PatientRecordModel'
import { PefDailyPeak, SymptomDayEntry } from './diaryMonth'

/** One of the two lists that the back end keeps of a month. */
class DiaryMonth<Day extends object> extends PatientRecordModel<readonly Day[]> {
  private month = ''

  constructor(
    private readonly path: string,
    private readonly day: RecordField<Day>,
  ) {
    super()
  }

  /** Written yyyy-MM. */
  show(month: string) {
    // Must be set before loading, since `loadOf` reads it for the query.
    this.month = month
    return this.loadAnew()
  }

  protected async loadOf(patientId: number) {
    const query = { jzrid: patientId, date: this.month }
    const result = await apiGet(`dudiraz/asthma-diary/${this.path}`, query, { signal: this.signal })
    // A refusal has to throw here; the text stands in where the back end gives none.
    result.orThrow('出错了')
    return recordsOf(result, this.day)
  }
}

export type PefDiaryReportMode = 'PEF' | 'DRUG'

/** A month of this year's asthma diary. */
export class PefDiaryReportModel extends PageModel {
  mode: PefDiaryReportMode = 'PEF'
  year = 0
  month = 0
  readonly symptomDays = this.part(new DiaryMonth('symptomstrend', SymptomDayEntry))
  readonly peaks = this.part(new DiaryMonth('peftrend', PefDailyPeak))

  /**
   * Does nothing until `uncovered` has turned the screen; from then on it holds the way back,
   * renewed with each turn.
   */
  private turnBack = () => {}

  override start() {
    this.uncovered()
    this.follow(patients)
    this.on(PeakFlowSavedEvent, () => this.peaks.refresh())
    this.show(new Date().getMonth() + 1)
  }

  /** What opens above it is made for an upright screen. */
  override covered() {
    this.turnBack()
  }

  override uncovered() {
    this.turnBack = this.own(turnToLandscape(goBack))
  }

  /** In L/min; 0 where too little is known of the person. */
  get expectedPef(): number {
    const person = bodyOf(patients.current)
    return person ? predictedPef(person) : 0
  }

  choose(mode: PefDiaryReportMode) {
    this.mode = mode
    this.notify()
  }

  /** Whichever tab asks, both get what they lack of the month. */
  retry() {
    // A list that has its record is left alone, so after one failure only that one is requested
    // again.
    for (const list of [this.symptomDays, this.peaks]) if (!list.record) list.load()
  }

  async chooseMonth() {
    // On 31 March `getMonth()` is 2, which makes three labels, 1月 to 3月. Positions count from 0
    // and months from 1, hence the - 1 and + 1 below.
    const months = Array.from({ length: new Date().getMonth() + 1 }, (_, at) => `${at + 1}月`)
    const at = await chooseOption('月份', months, this.month - 1)
    // Compared with undefined because January is position 0, which a plain truth test would take
    // for no choice.
    if (at !== undefined) this.show(at + 1)
  }

  private show(month: number) {
    this.year = new Date().getFullYear()
    this.month = month
    // For March 2026 this is '2026-03'.
    const written = dateText([this.year, month])
    this.symptomDays.show(written)
    this.peaks.show(written)
    this.notify()
  }
}
