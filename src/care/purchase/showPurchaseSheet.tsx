import { useState } from 'react'
import { AppButton, ChoiceButton } from '../../ui/controls/buttons'
import type { Overlay } from '../../ui/overlays/overlay'
import { showSheet } from '../../ui/overlays/showSheet'
import { decimalText } from '../../ui/texts/decimalText'
import { adviserServices } from '../adviserServices'
import type { TribeServiceItem } from '../tribes/TribeServiceItem'
import styles from './purchase.module.css'

type Buy = (item: TribeServiceItem, sheet: Overlay) => void

/** Offers the amounts of a service, each with its price. The sheet stays until whoever buys closes it. */
export function showPurchaseSheet(items: readonly TribeServiceItem[], first: TribeServiceItem, onBuy: Buy) {
  const what = first.keyword === adviserServices.reportReading.keyword ? '报告解读次数' : '健康指导天数'
  const title = `选择购买${what}`
  showSheet(
    title,
    (sheet) => <Amounts title={title} items={items} first={first} onBuy={(item) => onBuy(item, sheet)} />,
    { className: styles.sheet, hideTitle: true },
  )
}

interface AmountsProps {
  title: string
  items: readonly TribeServiceItem[]
  first: TribeServiceItem
  onBuy: (item: TribeServiceItem) => void
}

function Amounts({ title, items, first, onBuy }: AmountsProps) {
  const [chosen, choose] = useState(first)
  return (
    <>
      <p className={styles.price}>
        ￥<strong>{decimalText(chosen.price)}</strong>
      </p>
      <h2>{title}</h2>
      <div className={styles.items}>
        {items.map((item) => (
          <ChoiceButton key={item.id} chosen={item.id === chosen.id} onClick={() => choose(item)}>
            {item.total_int}
            {item.total_int_unit}
          </ChoiceButton>
        ))}
      </div>
      <AppButton onClick={() => onBuy(chosen)}>确定支付</AppButton>
    </>
  )
}
