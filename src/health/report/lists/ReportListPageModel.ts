import { openPage } from '../../../navigation/navigator'
import { PageModel } from '../../../navigation/Page'
import { patients } from '../../../session/patients'
import { ContactDataPage, ReportCalendarPage, type ReportListArgs } from '../../pages'
import { ReportListModel } from './ReportListModel'
import { reportKinds } from './reportKinds'

export class ReportListPageModel extends PageModel<ReportListArgs, string | number> {
  private readonly kind = reportKinds[this.args.kind]
  readonly lists = this.kind.lists.map((definition) =>
    this.part(new ReportListModel(definition, this.args, this.close, () => this.refresh())),
  )
  /** Which of several lists is shown. */
  tab = 0

  override start() {
    this.follow(patients)
    for (const list of this.lists) list.initData()
  }

  get shownList() {
    return this.lists[this.tab]!
  }

  get title() {
    return `${this.shownList.personName}:${this.kind.title}`
  }

  selectTab(tab: number) {
    this.tab = tab
    this.notify()
  }

  openCalendar() {
    const { date, person } = this.args
    // Whoever came for a single day goes back.
    if (date) return this.close()
    return this.once(() => openPage(ReportCalendarPage, { person, ...this.shownList.definition.calendar }))
  }

  openBreathingData() {
    return this.once(async () => {
      await openPage(ContactDataPage, { person: this.args.person })
      this.refresh()
    })
  }

  private refresh() {
    for (const list of this.lists) list.refresh(list.currentPage)
  }
}
