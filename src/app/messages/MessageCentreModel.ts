import { apiGet, recordsOf } from '../../api'
import { PageModel } from '../../navigation/Page'
import { clearCounter } from '../../session/unreadMessages'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { type MessageKindRow, messageKindRows } from './messageKindRows'
import { type SocialCounter, SocialCounts } from './socialCounters'

class KindsModel extends RecordViewModel<readonly MessageKindRow[]> {
  protected async loadData() {
    const reply = await apiGet('appcommon/messagecount', undefined, { signal: this.signal })
    const rows = messageKindRows(recordsOf(reply, { fromJson: (summary) => summary }))
    return rows.length > 0 ? rows : undefined
  }
}

class CountsModel extends RecordViewModel<SocialCounts> {
  /** The counters stand there from the start: they lead to their pages, whatever they count. */
  override record = SocialCounts.fromJson({})

  protected async loadData() {
    const reply = await apiGet('appcommon/msg/statistical', undefined, { signal: this.signal })
    return SocialCounts.readOrEmpty(reply.orThrow())
  }
}

/** What is new for the user. */
export class MessageCentreModel extends PageModel {
  readonly kinds = this.part(new KindsModel())
  readonly counts = this.part(new CountsModel())

  override start() {
    this.load()
  }

  /** Whatever was read on the pages above is new no longer. */
  override uncovered() {
    this.refresh()
  }

  load() {
    this.kinds.setBusy()
    return this.refresh()
  }

  /** What can't be loaded stays as it was, and the user is told. */
  async refresh(): Promise<boolean> {
    const parts = [this.kinds, this.counts]
    const worked = await Promise.all(parts.map((part) => part.refresh()))
    const failed = parts.find(({ viewStateError }) => viewStateError)
    if (failed?.viewState === 'error') failed.showRefusalToast()
    else if (!this.disposed) failed?.showErrorToast()
    return worked.every(Boolean)
  }

  /** Who looks at what a counter counts has seen it. */
  openCounter({ name, kind, open }: SocialCounter) {
    if (this.counts.record[name] > 0) clearCounter(kind).then(({ ok }) => ok && this.counts.refresh())
    open()
  }
}
