import { apiGet, recordsOf } from '../../api'
import { readUserId } from '../../api/identity'
import { DoctorListPage } from '../../care/pages'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { ShopHomePage } from '../pages'
import { isForConsultations } from './couponTexts'
import { UserCoupon } from './UserCoupon'

const isUsable = ({ couponFind }: UserCoupon) => couponFind?.use === 1
export const isOver = ({ couponFind }: UserCoupon) => couponFind?.use === 0

class Coupons extends RecordViewModel<readonly UserCoupon[]> {
  protected async loadData() {
    const query = { uid: String(readUserId()) }
    return recordsOf(await apiGet('veridaza/coupon/getcoupon', query, { signal: this.signal }), UserCoupon)
  }
}

export class MyCouponsModel extends PageModel {
  readonly coupons = this.part(new Coupons())
  onlyUsable = true

  override start() {
    this.coupons.load()
  }

  get shown(): readonly UserCoupon[] {
    const { record = [] } = this.coupons
    return this.onlyUsable ? record.filter(isUsable) : record
  }

  toggleUsable() {
    this.onlyUsable = !this.onlyUsable
    this.notify()
  }

  /** Leads to where it can be used. */
  use(coupon: UserCoupon) {
    if (isOver(coupon)) return
    const replace = { replace: this.page }
    if (isForConsultations(coupon)) openPage(DoctorListPage, undefined, replace)
    else openPage(ShopHomePage, { isJump: 0 }, replace)
  }
}
