import { fetchTribeInfo, MembershipChangedEvent, type TribeInfo } from '../../care'
import { RecordViewModel } from '../../ui/states/RecordViewModel'

/** What a tribe is, and whether the user belongs to it. */
export class TribeRecord extends RecordViewModel<TribeInfo> {
  /** `loaded` hears of each success, and of a new membership in any case. */
  constructor(
    private readonly id: number,
    private readonly loaded: (tribe?: TribeInfo) => void,
  ) {
    super()
    this.on(MembershipChangedEvent, ({ tribeId, isMember }) => {
      if (tribeId === id) this.changeMembership(isMember)
    })
  }

  override async refresh() {
    const worked = await super.refresh()
    if (worked) this.loaded(this.record)
    return worked
  }

  protected loadData() {
    return fetchTribeInfo(this.id, this.signal)
  }

  private async changeMembership(isMember: boolean) {
    if (!this.record || (this.record.is_member !== 0) === isMember) return
    const member_count = (this.record.member_count ?? 0) + (isMember ? 1 : -1)
    this.record = { ...this.record, is_member: isMember ? 1 : 0, member_count }
    this.notify()
    // What is being loaded doesn't know of it yet.
    if (!(await this.refresh())) this.loaded(this.record)
  }
}
