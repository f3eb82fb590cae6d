/*
 * Keeps a user's shipping addresses and serves the regions and labels their form offers. Adding
 * and updating share `save`, which writes the form into an address and sees to it that at most one
 * is checked. The routes change the customer's own list and the objects in it, so nothing has to
 * be written back.
 */
import type { Api } from '../../api'
import { type Fields, text, wholeNumber } from '../../fields'
import { fail, ok } from '../../reply'
import { regionRecords } from '../../shop/regions'
import { type Address, addressBy, customerOf } from '../../shop/shop'
import type { User } from '../../state'

const labels = ['家', '公司', '学校'].map((title, at) => ({ id: at + 1, title }))

/** The user's shipping addresses, and how the country is divided. */
export function addressRoutes({ get, post, put, delete: remove, open, state }: Api): void {
  const addressesOf = (user: User) => customerOf(state, user).addresses
  // Adds the label's title for display. It stays undefined when the address has no label.
  const record = (address: Address) => ({
    ...address,
    biao: labels.find(({ id }) => id === address.lable_id)?.title,
  })

  open.get('veridaza/address/getprovince', () => ok(regionRecords('province')))
  open.get('veridaza/address/getcity', ({ data }) => ok(regionRecords('city', text(data.fid))))
  open.get('veridaza/address/getarea', ({ data }) => ok(regionRecords('area', text(data.fid))))
  get('veridaza/address/getaddresslabel', () => ok({ list: labels }))

  get('veridaza/address/listaddress', ({ user }) => ok({ data: addressesOf(user).map(record) }))
  get('veridaza/address/getaddress', ({ data, user }) => {
    const address = addressBy(state, user, data.id)
    return address ? ok(record(address)) : fail('地址不存在')
  })

  const save = (user: User, data: Fields, address: Partial<Address>) => {
    const checked = wholeNumber(data.checked) === 1 ? 1 : 0
    // Unchecks the others before the fields are assigned, since an address being updated is itself
    // in this list. Saving one unchecked leaves the others as they are.
    if (checked) for (const other of addressesOf(user)) other.checked = 0
    const label = wholeNumber(data.lableid)
    // Writes all the fields, so an update has to send the whole form and not just what changed.
    return Object.assign(address, {
      name: text(data.name),
      phone: text(data.phone),
      province: text(data.province),
      city: text(data.city),
      area: text(data.area),
      street: text(data.street),
      checked,
      lable_id: label > 0 ? label : null,
    })
  }

  post('veridaza/address/saveaddress', ({ data, user }) => {
    // `save` runs before the push, so the new address isn't in the list yet while the others are
    // unchecked.
    addressesOf(user).push({ id: state.nextId(), ...(save(user, data, {}) as Omit<Address, 'id'>) })
    return ok()
  })
  put('veridaza/address/updateaddress', ({ data, user }) => {
    const address = addressBy(state, user, data.id)
    if (!address) return fail('地址不存在')
    save(user, data, address)
    return ok()
  })
  remove('veridaza/address/deladdress', ({ data, user }) => {
    const address = addressBy(state, user, data.id)
    if (!address) return fail('地址不存在')
    // indexOf compares by identity, so addressBy has to return the stored object. For a copy it
    // would give -1, and splice would remove the last address.
    addressesOf(user).splice(addressesOf(user).indexOf(address), 1)
    return ok()
  })
}
