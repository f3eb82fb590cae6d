import { AppButton } from '../../ui/controls/buttons'
import { CheckMark } from '../../ui/controls/ImageCheckBox'
import { showModalDialog } from '../../ui/overlays/overlay'
import { useModel } from '../../ui/useModel'
import type { CheckoutModel } from './CheckoutModel'
import { CouponCard } from './CouponCard'
import styles from './chooseCoupon.module.css'

/** Offers the coupons that can pay for a part of what is bought. Each choice counts at once. */
export function chooseCoupon(model: CheckoutModel) {
  showModalDialog((sheet) => <CouponChooserSheet model={model} onDone={() => sheet.close()} />, {
    place: 'bottom',
  })
}

function CouponChooserSheet({ model, onDone }: { model: CheckoutModel; onDone: () => void }) {
  const { preview, coupon: chosen } = useModel(model)
  return (
    <div className={styles.sheet} role="dialog" aria-modal aria-label="优惠券">
      <ul>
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
      <AppButton onClick={onDone}>完成</AppButton>
    </div>
  )
}
