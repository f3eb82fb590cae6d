import { CircleCheck } from 'lucide-react'
import { showModalDialog } from '../../ui/overlays/overlay'
import sheetStyles from '../../ui/pickers/BottomSheet.module.css'
import type { Coupon } from './ConsultationCashierModel'
import styles from './ConsultationCashierPage.module.css'

/** Offers coupons; the one with this id is marked. Answers nothing when none was tapped. */
export const chooseCoupon = (coupons: readonly Coupon[], chosenId?: number) =>
  showModalDialog<Coupon>(
    (sheet) => (
      <div className={sheetStyles.sheet} role="dialog" aria-modal aria-label="优惠券">
        <h2 className={sheetStyles.title}>优惠券</h2>
        <div className={styles.coupons}>
          {coupons.map((coupon) => (
            <button
              key={coupon.usercoupon_id}
              type="button"
              aria-pressed={coupon.usercoupon_id === chosenId}
              onClick={() => sheet.close(coupon)}
            >
              {coupon.title}
              <CircleCheck size={20} aria-hidden />
            </button>
          ))}
        </div>
      </div>
    ),
    { place: 'bottom' },
  ).closed
