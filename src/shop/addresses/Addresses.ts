import { apiGet, recordsOf } from '../../api'
import { fetchRegions } from '../../app/regions'
import { readUserId } from '../../app/UserCenterModel'
import { log } from '../../platform/log'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { ShippingAddress } from './ShippingAddress'

/** One of the user's addresses, with the names of its regions as soon as they are known. */
export interface ListedAddress extends ShippingAddress {
  sheng?: string
  shi?: string
  xian?: string
}

/** Where the user's parcels can go. */
export class Addresses extends RecordViewModel<readonly ListedAddress[]> {
  get items(): readonly ListedAddress[] {
    return this.record ?? []
  }

  protected async loadData() {
    const query = { uid: String(readUserId()) }
    return recordsOf(
      await apiGet('veridaza/address/listaddress', query, { signal: this.signal }),
      ShippingAddress,
    )
  }

  override async refresh() {
    const isLoaded = await super.refresh()
    if (isLoaded) for (const address of this.items) this.nameRegions(address)
    return isLoaded
  }

  private nameRegions(address: ShippingAddress) {
    const { province, city, area } = address
    this.name(address, 'sheng', province, fetchRegions('province'))
    this.name(address, 'shi', city, fetchRegions('city', province))
    this.name(address, 'xian', area, fetchRegions('area', city))
  }

  /** The user can read the rest meanwhile. */
  private async name(
    { id }: ShippingAddress,
    part: 'sheng' | 'shi' | 'xian',
    code: string,
    regions: ReturnType<typeof fetchRegions>,
  ) {
    try {
      const name = (await regions).findLast((region) => region.code === code)?.name
      this.record = this.items.map((one) => (one.id === id ? { ...one, [part]: name } : one))
      this.notify()
    } catch (error) {
      log('region not named', error)
    }
  }
}
