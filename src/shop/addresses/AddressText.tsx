import { LabelChip } from '../../ui/controls/LabelChip'
import { SmallTag } from '../../ui/controls/SmallTag'
import { maskPhone } from '../../user/persons/phone'
import type { ListedAddress } from './Addresses'
import styles from './AddressText.module.css'

interface AddressTextProps {
  address: ListedAddress
  /** What stands between the names of the regions. */
  separator?: string
}

/** Who gets the parcel, and where. */
export function AddressText({ address, separator = '' }: AddressTextProps) {
  const { name, phone, checked, biao, sheng, shi, xian, street } = address
  return (
    <span className={styles.address}>
      <span className={styles.who}>
        <strong>{name}</strong> {maskPhone(phone)}
        {checked === 1 && <SmallTag title="默认" />}
        {biao && <LabelChip title={biao} />}
      </span>
      <span className={styles.where}>{[sheng, shi, xian, street].filter(Boolean).join(separator)}</span>
    </span>
  )
}
