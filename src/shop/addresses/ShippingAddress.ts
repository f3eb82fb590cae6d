import { looseInteger, looseText, numericInteger, type RecordOf, record, textForm } from '../../api/read'

const name = (part: string) => record({ name: looseText.from(part) })

/** Where a parcel goes. */
export const ShippingAddress = record({
  id: numericInteger,
  name: textForm.or(''),
  phone: textForm.or(''),
  /** Codes of six digits; the names of these regions come only with an order. */
  province: textForm.or(''),
  city: textForm.or(''),
  area: textForm.or(''),
  veridazaProvince: name('province'),
  veridazaCity: name('city'),
  veridazaArea: name('area'),
  street: textForm.or(''),
  /** 1 for the one that's meant as long as nobody says otherwise. */
  checked: looseInteger,
  /** The text of its label, and the label's id. */
  biao: textForm,
  lable_id: textForm,
})
export type ShippingAddress = RecordOf<typeof ShippingAddress>

/** The full text of an order's address. */
export function orderAddressText(address: ShippingAddress): string {
  const { veridazaProvince, veridazaCity, veridazaArea, street } = address
  return [veridazaProvince?.name, veridazaCity?.name, veridazaArea?.name, street].join('')
}
