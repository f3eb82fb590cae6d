import type { ReactNode } from 'react'
import { LabelChip } from '../../ui/controls/LabelChip'
import { phrases } from '../../ui/phrases'
import styles from './CouponCard.module.css'
import { couponTexts } from './couponTexts'
import type { UserCoupon } from './UserCoupon'

interface CouponCardProps {
  coupon: UserCoupon
  /** It's over, or used up. */
  isOver?: boolean
  tag: string
  /** What it's worth. */
  children: ReactNode
  /** At its end. */
  mark?: ReactNode
}

/** A coupon: what it's worth, and for what. */
export function CouponCard({ coupon, isOver = false, tag, children, mark }: CouponCardProps) {
  const { type, title } = coupon.couponFind ?? {}
  const { intro, validity } = couponTexts(coupon)
  return (
    <span className={styles.coupon} data-kind={isOver ? 'over' : type}>
      <span className={styles.worth}>{children}</span>
      <span className={styles.texts}>
        <span className={styles.title}>
          <LabelChip title={tag} />
          {'  '}
          {phrases(title)}
        </span>
        {intro && <span className={styles.note}>{phrases(intro)}</span>}
        <span className={styles.validity}>
          {validity.split(/(?=至)/).map((date) => (
            <span key={date}>{date}</span>
          ))}
        </span>
      </span>
      {mark && <span className={styles.mark}>{mark}</span>}
    </span>
  )
}
