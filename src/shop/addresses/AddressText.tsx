import { LabelChip } from '../../ui/controls/LabelChip'
import { SmallTag } from '../../ui/controls/SmallTag'
import { maskPhone } from '../../ui/texts/phoneNumber'
import type { ListedAddress } from './Addresses'
import styles from './AddressText.module.css'

interface AddressTextProps {
  address: ListedAddress
  /** As one of many, with all its parts told apart; its card says itself which one is the default. */
  isListed?: boolean
}

/** Who gets the parcel, and where. */
export function AddressText({ address, isListed = false }: AddressTextProps) {
  const { name, phone, checked, biao, sheng, shi, xian, street } = address
  return (
    <span className={styles.address}>
      <span className={styles.who}>
        <strong>{name}</strong> {maskPhone(phone)}
        {!isListed && checked === 1 && <SmallTag title="默认" />}
        {biao && <LabelChip title={biao} />}
      </span>
      <span className={styles.where} data-short={!isListed}>
        {[sheng, shi, xian, street].filter(Boolean).join(isListed ? ' ' : '')}
      </span>
    </span>
  )
}
