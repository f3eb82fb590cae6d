import { apiGet, recordsOf } from '../../api'
import { readUserId } from '../../api/identity'
import { fetchRegions } from '../../api/regions'
import { log } from '../../platform/log'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { ShippingAddress } from './ShippingAddress'

/** One of the user's addresses, with the names of its regions as soon as they are known. */
export interface ListedAddress extends ShippingAddress {
  sheng?: string
  shi?: string
  xian?: string
}

export async function fetchAddresses(signal: AbortSignal): Promise<ShippingAddress[]> {
  const query = { uid: String(readUserId()) }
  return recordsOf(await apiGet('veridaza/address/listaddress', query, { signal }), ShippingAddress)
}

/** Where the user's parcels can go. */
export class Addresses extends RecordViewModel<readonly ShippingAddress[]> {
  /**
   * By their levels and codes: a late answer may be about an address that has moved since, and where a city has no
   * districts its own code stands for one too.
   */
  private readonly names = new Map<string, string>()

  get items(): readonly ListedAddress[] {
    return (this.record ?? []).map((address) => ({
      ...address,
      sheng: this.names.get(`province ${address.province}`),
      shi: this.names.get(`city ${address.city}`),
      xian: this.names.get(`area ${address.area}`),
    }))
  }

  protected async loadData() {
    const addresses = await fetchAddresses(this.signal)
    for (const { province, city, area } of addresses) {
      this.name(province, 'province')
      this.name(city, 'city', province)
      this.name(area, 'area', city)
    }
    return addresses
  }

  /** The user can read the rest meanwhile. */
  private async name(code: string, ...[level, within]: Parameters<typeof fetchRegions>) {
    const key = `${level} ${code}`
    try {
      const region = (await fetchRegions(level, within)).findLast((one) => one.code === code)
      if (!region || region.name === this.names.get(key)) return
      this.names.set(key, region.name)
      this.notify()
    } catch (error) {
      log('region not named', error)
    }
  }
}
