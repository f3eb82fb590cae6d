import { knownText } from '../../ui/texts/knownText'
import { adviserServices } from '../adviserServices'
import type { ServiceDescriptionArgs } from '../pages'
import type { TribeInfo } from '../tribes/TribeInfo'
import type { TribeServiceItem } from '../tribes/TribeServiceItem'
import { PurchaseModel } from './PurchaseModel'
import { descriptionAddress, fetchServiceItems } from './serviceItems'

export class ServiceDescriptionModel extends PurchaseModel<ServiceDescriptionArgs> {
  readonly service = adviserServices[this.args.kind]
  readonly url = descriptionAddress(this.args.kind)
  protected override readonly paymentCode = this.service.paymentCode
  /** From the smallest amount to the largest. */
  private items: readonly TribeServiceItem[] = []
  protected readonly seller = { tribeId: this.args.tribe.id ?? 0, name: nameOfAdviser(this.args.tribe) }

  override start() {
    this.loadItems()
  }

  /** The item whose price the user has come for. */
  get current(): TribeServiceItem | undefined {
    return this.items.findLast(({ price }) => price === this.args.price)
  }

  showOffers() {
    if (this.current) this.choose(this.items, this.current)
  }

  /** Where the network was lost the items were missed as well. */
  readonly onDescription = (loaded: boolean) => {
    if (loaded && this.viewState === 'error') this.loadItems()
  }

  private async loadItems() {
    const { tribe, kind } = this.args
    const loaded = await this.busyWhile(async () => {
      const items = await fetchServiceItems(tribe.id ?? 0, kind, this.signal)
      this.items = items.sort((one, other) => one.total_int - other.total_int)
    })
    if (!loaded) this.showErrorToast()
  }
}

const nameOfAdviser = ({ doctor, user }: TribeInfo) =>
  [doctor?.name, doctor?.users?.name, user?.name].map(knownText).find(Boolean) ?? ''
