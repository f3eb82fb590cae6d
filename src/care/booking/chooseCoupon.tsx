import { showModalDialog } from '../../ui/overlays/overlay'
import styles from '../../ui/pickers/BottomSheet.module.css'
import { ChoiceList } from '../../ui/pickers/ChoiceList'
import type { Coupon } from './ConsultationCashierModel'

/** Offers coupons; the one with this id is marked. Answers nothing when none was tapped. */
export const chooseCoupon = (coupons: readonly Coupon[], chosen?: number) =>
  showModalDialog<Coupon>(
    (sheet) => (
      <div className={styles.sheet} role="dialog" aria-modal aria-label="优惠券">
        <h2 className={styles.title}>优惠券</h2>
        <div style={{ overflow: 'auto' }}>
          <ChoiceList choices={coupons} chosen={chosen} onChoose={sheet.close} />
        </div>
      </div>
    ),
    { place: 'bottom' },
  ).closed
