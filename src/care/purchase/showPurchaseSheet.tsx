import { X } from 'lucide-react'
import { useState } from 'react'
import { AppButton, ChoiceButton } from '../../ui/controls/buttons'
import { decimalText } from '../../ui/decimalText'
import { type Overlay, showModalDialog } from '../../ui/overlays/overlay'
import { adviserServices } from '../adviserServices'
import type { TribeServiceItem } from '../tribes/TribeServiceItem'
import styles from './purchase.module.css'

type Buy = (item: TribeServiceItem, sheet: Overlay) => void

/** Offers the amounts of a service, each with its price. The sheet stays until whoever buys closes it. */
export function showPurchaseSheet(items: readonly TribeServiceItem[], first: TribeServiceItem, onBuy: Buy) {
  showModalDialog((sheet) => <PurchaseSheet items={items} first={first} sheet={sheet} onBuy={onBuy} />, {
    place: 'bottom',
  })
}

interface PurchaseSheetProps {
  items: readonly TribeServiceItem[]
  first: TribeServiceItem
  sheet: Overlay
  onBuy: Buy
}

function PurchaseSheet({ items, first, sheet, onBuy }: PurchaseSheetProps) {
  const [chosen, choose] = useState(first)
  const what = chosen.keyword === adviserServices.reportReading.keyword ? '报告解读次数' : '健康指导天数'
  return (
    <div className={styles.sheet} role="dialog" aria-modal aria-label={`选择购买${what}`}>
      <button type="button" className={styles.close} aria-label="关闭" onClick={() => sheet.close()}>
        <X size={20} />
      </button>
      <p className={styles.price}>
        ￥<strong>{decimalText(chosen.price)}</strong>
      </p>
      <h2>选择购买{what}</h2>
      <div className={styles.items}>
        {items.map((item) => (
          <ChoiceButton key={item.id} chosen={item.id === chosen.id} onClick={() => choose(item)}>
            {item.total_int}
            {item.total_int_unit}
          </ChoiceButton>
        ))}
      </div>
      <AppButton onClick={() => onBuy(chosen, sheet)}>确定支付</AppButton>
    </div>
  )
}
