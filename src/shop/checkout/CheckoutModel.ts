import { openPage } from '../../navigation/navigator'
import { type Page, PageModel } from '../../navigation/Page'
import { tellNewPrice } from '../../payment'
import { GivenUp } from '../../platform/GivenUp'
import { pause } from '../../platform/pause'
import { whileLoading } from '../../ui/overlays/loading'
import { showFailure, showToast } from '../../ui/overlays/toast'
import { Addresses, type ListedAddress } from '../addresses/Addresses'
import type { UserCoupon } from '../coupons/UserCoupon'
import { ShippingAddressListPage } from '../pages'
import type { Preview, Price, Purchase } from './Purchase'
import { sendOrder } from './sendOrder'

/** A count asks for its price once it has stood still for so long. */
const SETTLED = 300

/** The last page before an order. What it sells, a `Purchase` knows. */
export class CheckoutModel<Args = unknown> extends PageModel<Args> {
  readonly addresses = this.part(new Addresses())
  private chosenAddress?: number
  /** Whether the last load of them worked. */
  areAddressesKnown = false
  preview?: Preview
  /** The count that the preview is about. */
  private previewed?: number
  count: number
  coupon?: UserCoupon
  /** It belongs to goods, count and coupon. After a change the old one shows until the new one has come. */
  price?: Price
  isPriced = false
  /** On its way. A new choice ends it. */
  private pricing?: Promise<void>
  private asking = new AbortController()

  constructor(
    page: Page<Args, void>,
    readonly purchase: Purchase,
  ) {
    super(page)
    this.count = purchase.count
  }

  override start() {
    this.follow(this.addresses)
    this.load()
  }

  async load() {
    await this.busyWhile(() => Promise.all([this.renewPreview(this.signal), this.loadAddresses()]))
    this.showRefusalToast()
    if (this.viewState === 'idle') this.renewPrice()
  }

  private async loadAddresses() {
    this.areAddressesKnown = false
    this.areAddressesKnown = await this.addresses.refresh()
    this.notify()
  }

  private renewPrice(wait = 0): Promise<void> {
    this.asking.abort(new GivenUp())
    this.asking = new AbortController()
    this.isPriced = false
    this.notify()
    this.pricing = this.askPrice(AbortSignal.any([this.signal, this.asking.signal]), wait)
    return this.pricing
  }

  private async askPrice(signal: AbortSignal, wait: number) {
    try {
      await pause(wait)
      signal.throwIfAborted()
      if (this.previewed !== this.count) await this.renewPreview(signal)
      this.price = await this.purchase.price({ count: this.count, coupon: this.coupon }, signal)
      this.isPriced = true
      this.notify()
    } catch (error) {
      showFailure(error)
      this.pricing = undefined
    }
  }

  private async renewPreview(signal: AbortSignal) {
    const { count, coupon } = this
    this.preview = await this.purchase.preview(count, signal)
    this.previewed = count
    this.coupon = this.preview.coupons?.find(({ id }) => id === coupon?.id)
    if (coupon && !this.coupon) showToast('所选优惠券已不可用')
    this.notify()
  }

  step(by: number) {
    const count = this.count + by
    if (count < 1 || count > (this.purchase.most ?? count)) return
    this.count = count
    this.renewPrice(SETTLED)
  }

  /** A button is held though there's nothing more to be had. */
  tellLimit(by: number) {
    const { most = Number.POSITIVE_INFINITY } = this.purchase
    if (by < 0 && this.count === 1) showToast('不能再少啦')
    // Of what is sold out there's even less.
    if (by > 0 && this.count >= most) showToast('库存不够啦')
  }

  /** The same one again takes it back. */
  toggleCoupon(coupon: UserCoupon) {
    this.coupon = coupon.id === this.coupon?.id ? undefined : coupon
    this.renewPrice()
  }

  get address(): ListedAddress | undefined {
    const { items } = this.addresses
    const chosen = items.find(({ id }) => id === this.chosenAddress)
    // The parcel mustn't go elsewhere only because a new address hasn't arrived here yet.
    if (chosen || (this.chosenAddress && !this.areAddressesKnown)) return chosen
    return items.findLast(({ checked }) => checked === 1) ?? items[0]
  }

  chooseAddress() {
    return this.once(async () => {
      if (this.address || this.areAddressesKnown)
        this.chosenAddress =
          (await openPage(ShippingAddressListPage, { chooses: true })) ??
          this.chosenAddress ??
          this.address?.id
      // One may have been added, changed or deleted.
      await whileLoading(this.loadAddresses())
    })
  }

  submit() {
    return this.once(async () => {
      const { purchase, address, coupon } = this
      if (address?.id === undefined) return showToast(purchase.addressMissing)
      const shown = this.price?.total
      if (purchase.isPaidAtOnce) {
        // A sale may have ended since the page was opened.
        this.previewed = undefined
        await whileLoading(this.renewPrice())
      } else if (!this.isPriced) await whileLoading(this.pricing ?? this.renewPrice())
      // Not for another price than the one that the user expects.
      if (!this.isPriced || this.coupon?.id !== coupon?.id) return
      const { total } = this.price!
      if (purchase.isPaidAtOnce && total !== shown) return tellNewPrice(`${total}${purchase.unit}`)
      const { id } = address
      const reply = await sendOrder(purchase.goods, () =>
        purchase.order(id, { count: this.count, coupon: this.coupon }),
      )
      if (reply && !purchase.follow(reply, this.price!, this.page)) showToast(reply.errorMsg || '错误')
    })
  }
}
