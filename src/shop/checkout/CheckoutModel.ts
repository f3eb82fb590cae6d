import { openPage } from '../../app/navigation/navigator'
import { type Page, PageModel } from '../../app/navigation/Page'
import { log } from '../../platform/log'
import { whileLoading } from '../../ui/overlays/loading'
import { showFailure, showToast } from '../../ui/overlays/toast'
import { Addresses, type ListedAddress } from '../addresses/Addresses'
import { ShippingAddressListPage } from '../pages'
import { OrderSender } from './OrderSender'
import type { Preview, Price, Purchase } from './Purchase'
import type { UserCoupon } from './UserCoupon'

/** A count asks for its price once it has stood still for so long. */
const SETTLED = 300

/** The last page before an order. What it sells, a `Purchase` knows. */
export class CheckoutModel<Args = unknown> extends PageModel<Args> {
  readonly addresses = this.part(new Addresses())
  private chosenAddress?: number
  preview?: Preview
  count: number
  coupon?: UserCoupon
  /** It belongs to goods, count and coupon. After a change the old one shows until the new one has come. */
  price?: Price
  isPriced = false
  private isPreviewDue = true
  private changes = 0
  private stopWaiting?: () => void
  private readonly sender = new OrderSender()

  constructor(
    page: Page<Args, void>,
    readonly purchase: Purchase,
  ) {
    super(page)
    this.count = purchase.count
  }

  override start() {
    this.follow(this.addresses)
    this.addresses.load()
    this.load()
  }

  /** An address may have been changed, or be gone. */
  override uncovered() {
    this.addresses.refresh()
  }

  async load() {
    await this.busyWhile(() => this.renew())
    this.showRefusalToast()
  }

  /** Asks for what a change has made out of date. Only the newest answers count. */
  private async renew() {
    const change = ++this.changes
    this.stopWaiting?.()
    this.isPriced = false
    this.notify()
    if (this.isPreviewDue) {
      const preview = await this.purchase.preview(this.count, this.signal)
      if (change !== this.changes) return
      this.preview = preview
      this.isPreviewDue = false
      this.coupon = preview.coupons?.find(({ id }) => id === this.coupon?.id)
      this.setIdle()
    }
    const price = await this.purchase.price({ count: this.count, coupon: this.coupon }, this.signal)
    if (change !== this.changes) return
    this.price = price
    this.isPriced = true
    this.notify()
  }

  private renewInBackground() {
    this.renew().catch((error) => log('no price yet', error))
  }

  step(by: number) {
    const count = this.count + by
    if (count < 1 || count > (this.purchase.most ?? count)) return
    this.count = count
    this.isPreviewDue = true
    this.isPriced = false
    this.changes++
    this.notify()
    this.stopWaiting?.()
    this.stopWaiting = this.after(SETTLED, () => this.renewInBackground())
  }

  /** A button is held though there's nothing more to be had. */
  tellLimit(by: number) {
    if (by < 0 && this.count === 1) showToast('不能再少啦')
    if (by > 0 && this.count === this.purchase.most) showToast('库存不够啦')
  }

  /** The same one again takes it back. */
  toggleCoupon(coupon: UserCoupon) {
    this.coupon = coupon.id === this.coupon?.id ? undefined : coupon
    this.renewInBackground()
  }

  get address(): ListedAddress | undefined {
    const { items } = this.addresses
    return (
      items.find(({ id }) => id === this.chosenAddress) ??
      items.findLast(({ checked }) => checked === 1) ??
      items[0]
    )
  }

  chooseAddress() {
    return this.once(async () => {
      this.chosenAddress = (await openPage(ShippingAddressListPage, { chooses: true })) ?? this.chosenAddress
      this.notify()
    })
  }

  submit() {
    return this.once(async () => {
      const { purchase, address } = this
      if (address?.id === undefined) return showToast(purchase.addressMissing)
      try {
        if (!this.isPriced) await whileLoading(this.renew())
      } catch (error) {
        return showFailure(error)
      }
      const { id } = address
      const reply = await this.sender.send(() =>
        purchase.order(id, { count: this.count, coupon: this.coupon }),
      )
      if (reply && !purchase.follow(reply, this.price!, this.page)) showToast(reply.errorMsg || '错误')
    })
  }
}
