import type { ApiResult } from '../../api'
import type { Page } from '../../navigation/Page'
import type { GoodsRowProps } from '../../ui/controls/GoodsRow'
import type { UserCoupon } from '../coupons/UserCoupon'
import type { OrderedGoods } from './ordersInDoubt'

export interface OfferedGoods extends Omit<GoodsRowProps, 'count'> {
  id?: number
  /** How many of them, where that's not the count of all that is bought. */
  pieces?: number
  /** Of all of them, in yuan. */
  subtotal?: number
}

export interface Preview {
  goods: readonly OfferedGoods[]
  /** None at all where nothing can be paid with them. */
  coupons?: readonly UserCoupon[]
}

export interface Price {
  /** As text, without the unit. */
  total: string
  /** In yuan. */
  saved?: number
  /** Of the goods with these ids, where a coupon has changed them. */
  subtotals?: ReadonlyMap<number | undefined, number | undefined>
}

/** What the user has chosen so far. */
interface Choice {
  count: number
  coupon?: UserCoupon
}

/** What a checkout sells, and how. */
export interface Purchase {
  unit?: '呼吸豆'
  goods: readonly OrderedGoods[]
  /** Whether ordering it takes the beans at once. All else is paid on a page of its own. */
  isPaidAtOnce?: boolean
  /** How many at first, and at most where the user can choose that. */
  count: number
  most?: number
  /** What the user is told who has no address yet. */
  addressMissing: string
  preview: (count: number, signal: AbortSignal) => Promise<Preview>
  price: (choice: Choice, signal: AbortSignal) => Promise<Price>
  order: (addressId: number, choice: Choice) => Promise<ApiResult>
  /** Leads on from the checkout. Answers false for a refusal. */
  follow: (reply: ApiResult, price: Price, page: Page) => boolean
}
