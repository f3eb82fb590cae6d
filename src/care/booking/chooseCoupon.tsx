import { showSheet } from '../../ui/overlays/showSheet'
import { ChoiceList } from '../../ui/pickers/ChoiceList'
import type { Coupon } from './ConsultationCashierModel'

/** Offers coupons; the one with this id is marked. Answers nothing when none was tapped. */
export const chooseCoupon = (coupons: readonly Coupon[], chosen?: number) =>
  showSheet<Coupon>(
    '优惠券',
    (sheet) => <ChoiceList choices={coupons} chosen={chosen} onChoose={sheet.close} />,
    { hideClose: true },
  ).closed
