import { openPage } from '../../../navigation/navigator'
import { PageModel } from '../../../navigation/Page'
import { currentPatient, patients } from '../../../session/patients'
import { PagedListModel } from '../../../ui/lists/PagedListModel'
import { showToast } from '../../../ui/overlays/toast'
import { InhalerChecklistScreen } from '../../pages'
import { fetchInhalers } from '../fetchInhalers'
import type { InhalerDevice } from '../InhalerDevice'

const MOST = 3

class InhalerList extends PagedListModel<InhalerDevice> {
  patientId = 0

  protected async loadPage(_page: number, medicine: string) {
    return { items: await fetchInhalers(this.patientId, this.signal, medicine), complete: true }
  }

  /** What was there before stays, so the list alone doesn't say that something went wrong. */
  override setError(error: unknown) {
    super.setError(error)
    if (!this.disposed) showToast(this.viewStateError!.message)
  }
}

export class InhalerDeviceChoiceModel extends PageModel {
  readonly list = this.part(new InhalerList())
  searchText = ''
  /** In the order in which they were ticked. A search that doesn't find them leaves them ticked. */
  chosen: readonly InhalerDevice[] = []

  override start() {
    this.follow(patients, () => this.takePerson())
    this.takePerson()
  }

  /** Each person is offered inhalers of their own. */
  private takePerson() {
    const id = currentPatient()?.id
    if (!id || id === this.list.patientId) return
    this.list.patientId = id
    this.chosen = []
    this.list.initData()
  }

  setSearchText(text: string) {
    this.searchText = text
    this.notify()
  }

  search() {
    this.list.wanted = this.searchText
    this.list.setBusy()
    return this.list.refresh()
  }

  isChosen({ name }: InhalerDevice): boolean {
    return this.chosen.some((inhaler) => inhaler.name === name)
  }

  get isFull(): boolean {
    return this.chosen.length === MOST
  }

  /** One too many changes nothing. */
  toggle(inhaler: InhalerDevice) {
    if (this.isChosen(inhaler)) this.chosen = this.chosen.filter(({ name }) => name !== inhaler.name)
    else if (!this.isFull) this.chosen = [...this.chosen, inhaler]
    this.notify()
  }

  goOn() {
    if (this.chosen.length > 0) openPage(InhalerChecklistScreen, { inhalers: this.chosen })
    else showToast('至少选择一个装置')
  }
}
