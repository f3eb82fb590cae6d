import { ChevronRight, MapPin } from 'lucide-react'
import type { PageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { PriceBar } from '../../payment'
import { GoodsRow } from '../../ui/controls/GoodsRow'
import { Stepper } from '../../ui/controls/Stepper'
import { shown } from '../../ui/shown'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { decimalText } from '../../ui/texts/decimalText'
import { useModel } from '../../ui/useModel'
import { AddressText } from '../addresses/AddressText'
import { CheckoutModel } from './CheckoutModel'
import styles from './checkoutPage.module.css'
import type { OfferedGoods, Purchase } from './Purchase'
import { showCoupons } from './showCoupons'

/** The page on which something is ordered: where it goes, what it is, what it costs. */
export const checkoutPage =
  <Args,>(purchaseOf: (args: Args) => Purchase): PageModule<Args, void> =>
  (page) =>
    shown(new CheckoutModel(page, purchaseOf(page.args)), CheckoutPage)

function CheckoutPage({ model }: { model: CheckoutModel }) {
  const { preview } = useModel(model)
  return (
    <PageFrame title="结算" onBack={() => model.back()} footer={preview && <Total model={model} />}>
      <ViewStateBody model={model} onRetry={() => model.load()}>
        {() => (
          <div className={styles.page}>
            <Address model={model} />
            {preview?.goods.map((goods, at) => (
              <Goods key={at} model={model} goods={goods} />
            ))}
            {preview?.coupons && <CouponRow model={model} />}
          </div>
        )}
      </ViewStateBody>
    </PageFrame>
  )
}

function Address({ model }: { model: CheckoutModel }) {
  const { address, areAddressesKnown } = model
  return (
    <button type="button" className={styles.address} onClick={() => model.chooseAddress()}>
      <MapPin size={20} aria-hidden />
      {address ? (
        <AddressText address={address} />
      ) : (
        <span>{areAddressesKnown ? '添加收货地址' : '收货地址加载失败，点击重试'}</span>
      )}
      <ChevronRight size={18} aria-hidden />
    </button>
  )
}

function Goods({ model, goods }: { model: CheckoutModel; goods: OfferedGoods }) {
  const { price, count, purchase } = model
  const { id, pieces = count, subtotal, ...row } = goods
  const sum = price?.subtotals?.get(id ?? 0) ?? subtotal
  return (
    <section className={styles.goods}>
      <GoodsRow {...row} count={`x${pieces}`} />
      {sum !== undefined && (
        <p className={styles.subtotal}>
          共{pieces}件，合计: <b>￥{decimalText(sum)}</b>
        </p>
      )}
      {purchase.most !== undefined && (
        <div className={styles.count}>
          购买数量
          <Stepper
            label="购买数量"
            value={count}
            most={purchase.most}
            onStep={(by) => model.step(by)}
            onHold={(by) => model.tellLimit(by)}
          />
        </div>
      )}
    </section>
  )
}

function CouponRow({ model }: { model: CheckoutModel }) {
  const { preview, coupon } = model
  if (!preview?.coupons?.length)
    return (
      <p className={styles.coupon}>
        优惠券<span>无可用优惠券</span>
      </p>
    )
  return (
    <button type="button" className={styles.coupon} onClick={() => showCoupons(model)}>
      优惠券
      <span>{coupon?.couponFind?.title ?? '优惠券'}</span>
      <ChevronRight size={18} aria-hidden />
    </button>
  )
}

function Total({ model }: { model: CheckoutModel }) {
  const { price, isPriced, purchase, count } = model
  return (
    <PriceBar button="提交订单" onClick={() => model.submit()}>
      {purchase.unit ? (
        <>
          <span>合计: </span>
          <strong data-old={!isPriced}>{price?.total}</strong>
          <span>{purchase.unit}</span>
        </>
      ) : (
        <>
          <span>共{count}件，合计: </span>
          <strong data-old={!isPriced}>￥{price?.total ?? '--'}</strong>
          <br />
          <span>已节省: {(price?.saved ?? 0).toFixed(2)}元</span>
        </>
      )}
    </PriceBar>
  )
}
