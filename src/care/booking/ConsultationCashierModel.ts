import { apiGet, apiPost, recordsOf } from '../../api'
import { looseInteger, looseNumber, numeric, type RecordOf, record, text, textForm } from '../../api/read'
import { closeFrom, openPage, popToFirstRoute } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { type PayMethod, payOrder, savedBetween, tellNewPrice } from '../../payment'
import { log } from '../../platform/log'
import { pause } from '../../platform/pause'
import { onVisibilityChange } from '../../platform/visibility'
import { ChangeTabBarToHomePageEvent } from '../../session/events'
import { decimalText } from '../../ui/decimalText'
import { fireEvent } from '../../ui/events'
import { knownText } from '../../ui/knownText'
import { askUser } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { showFailure, showToast } from '../../ui/overlays/toast'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { fetchInquiryOrderItem } from '../consultations/fetchInquiryOrderItem'
import { type ConsultationCashierArgs, MyConsultationsPage } from '../pages'
import { orderNoIn } from './BookingStepModel'
import { chooseCoupon } from './chooseCoupon'

export const Coupon = record({ id: looseInteger.from('usercoupon_id').required(), title: text.or('') })
export type Coupon = RecordOf<typeof Coupon>

const noCoupon: Coupon = { id: 0, title: '不使用优惠券' }

const Price = record({ final: numeric.required() })

/** `state`: see `consultationStates`. */
const Order = record({ state: textForm, price: looseNumber, endtime: textForm })

const PAID = ['1', '2', '4']
const CANCELLED = '5'

/** Tabs of "我的问诊". */
const tabs = { all: 0, toBePaid: 1, toBeAccepted: 2 }

/** Who wants to leave needn't wait longer to learn how much time the order has left. */
const LONGEST_WAIT = 3_000

/** The user's coupons for one product. */
class Coupons extends RecordViewModel<Coupon[]> {
  constructor(private readonly product_id: number) {
    super()
  }

  protected async loadData() {
    const query = { product_id: this.product_id }
    return recordsOf(await apiGet('veridaza/coupon/getitemcoupon', query, { signal: this.signal }), Coupon)
  }
}

/** Where a consultation is paid. */
export class ConsultationCashierModel extends PageModel<ConsultationCashierArgs, true> {
  readonly coupons = this.part(new Coupons(this.args.request.product_id))
  method: PayMethod = 'wechat'
  price = this.args.request.price
  /** What is to be paid, with the coupon that the back end has counted in. */
  offer: { couponId?: number; final: number } = { final: this.price }

  override start() {
    this.follow(this.coupons)
    this.coupons.loadWithoutToast()
    this.own(onVisibilityChange((hidden) => hidden || this.lookAgain()))
  }

  /** The user comes back, maybe from the window that an earlier try left open. */
  private async lookAgain() {
    const order = await this.loadOrder().catch((error) => log('order not loaded', error))
    if (isPaid(order?.state)) this.once(async () => this.leavePaid())
  }

  get discount(): number {
    return savedBetween(this.price, this.offer.final)
  }

  chooseMethod(method: PayMethod) {
    this.method = method
    this.notify()
  }

  chooseCoupon() {
    return this.once(async () => {
      if (!this.coupons.record) await whileLoading(this.coupons.refresh())
      const coupons = this.coupons.record
      if (!coupons) return showToast('优惠券加载失败，请稍后重试')
      const coupon = await chooseCoupon([...coupons, noCoupon], this.offer.couponId)
      if (coupon) await this.calculate(coupon.id)
    })
  }

  private async calculate(couponId: number) {
    const { product_id, type } = this.args.request
    const query = { product_id, type, couponid: couponId }
    try {
      const result = await whileLoading(apiGet('veridaza/inquiry-order/calculateprice', query))
      this.offer = { couponId, ...Price.fromJson(result.orThrow()) }
      this.notify()
    } catch (error) {
      showFailure(error)
    }
  }

  pay() {
    return this.once(async () => {
      try {
        if (await this.isPaidNow()) this.leavePaid()
      } catch (error) {
        showFailure(error)
      }
    })
  }

  private async isPaidNow(): Promise<boolean> {
    // It may have been paid after all, in the window that an earlier try left open.
    const { state, price = this.price } = await whileLoading(this.loadOrder())
    if (isPaid(state)) return true
    if (price !== this.price) {
      this.changePrice(price)
      return false
    }
    const { couponId, final } = this.offer
    const order = { order_no: this.args.orderNo, ...(couponId && { couponid: couponId }) }
    const result = await this.sendOnce(order, (body) => apiPost('veridaza/inquiry-order/subitemorder', body))
    if (result.code === 2 && final <= 0) return true
    const { method, signal } = this
    const hasPaid = async () => isPaid((await this.loadOrder()).state)
    return payOrder({ method, orderNo: orderNoIn(result), wechatKey: 'orderno', isPaid: hasPaid, signal })
  }

  /** The doctor may have asked for less while the patient was still choosing. */
  private changePrice(price: number) {
    this.price = price
    this.offer = { final: price }
    this.notify()
    tellNewPrice(`￥${decimalText(price)}`)
  }

  private loadOrder() {
    return fetchInquiryOrderItem(Order, this.args.orderNo, { signal: this.signal })
  }

  /** A new booking ends here with all its pages; the page of an order is beneath this one and shows what became of it. */
  private leavePaid(tab = tabs.toBeAccepted) {
    const { startedOn } = this.args.request
    if (!startedOn) return this.close(true)
    closeFrom(startedOn)
    openPage(MyConsultationsPage, { tab })
  }

  override back() {
    this.once(() => this.leave())
  }

  private async leave() {
    const loading = this.loadOrder().catch((error) => log('order not loaded', error))
    const order = await whileLoading(Promise.race([loading, pause(LONGEST_WAIT)]))
    if (order?.state === CANCELLED) return this.leavePaid(tabs.all)
    if (isPaid(order?.state)) return this.leavePaid()
    const endtime = knownText(order?.endtime)
    const time = endtime ? `在${endtime}内` : ''
    const isSure = await askUser({
      title: '确认要离开收银台',
      message: `您的订单${time}未支付将被取消，请尽快完成支付。`,
      cancelText: '继续支付',
      confirmText: '确认离开',
    })
    if (!isSure) return
    popToFirstRoute()
    fireEvent(new ChangeTabBarToHomePageEvent(3))
    openPage(MyConsultationsPage, { tab: tabs.toBePaid })
  }
}

const isPaid = (state = '') => PAID.includes(state)
