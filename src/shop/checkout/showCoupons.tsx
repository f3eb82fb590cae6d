import { AppButton } from '../../ui/controls/buttons'
import { CheckMark } from '../../ui/controls/ImageCheckBox'
import { showSheet } from '../../ui/overlays/showSheet'
import { useModel } from '../../ui/useModel'
import { CouponCard } from '../coupons/CouponCard'
import type { CheckoutModel } from './CheckoutModel'
import styles from './showCoupons.module.css'

/** Offers the coupons that can pay for a part of what is bought. Each choice counts at once. */
export const showCoupons = (model: CheckoutModel) =>
  showSheet(
    '优惠券',
    (sheet) => (
      <>
        <CouponList model={model} />
        <AppButton onClick={() => sheet.close()}>完成</AppButton>
      </>
    ),
    { className: styles.sheet, hideTitle: true, hideClose: true },
  )

function CouponList({ model }: { model: CheckoutModel }) {
  const { preview, coupon: chosen } = useModel(model)
  return (
    <ul className={styles.coupons}>
      {preview?.coupons?.map((coupon) => (
        <li key={coupon.id}>
          <button
            type="button"
            aria-pressed={coupon.id === chosen?.id}
            onClick={() => model.toggleCoupon(coupon)}
          >
            <CouponCard coupon={coupon} tag="商城" mark={<CheckMark checked={coupon.id === chosen?.id} />}>
              <strong>{coupon.main_title}</strong>
              {coupon.introduce}
              <span>立即使用</span>
            </CouponCard>
          </button>
        </li>
      ))}
    </ul>
  )
}
