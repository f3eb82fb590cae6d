import { ChevronRight } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { CouponCard } from './CouponCard'
import { couponTexts } from './couponTexts'
import { isOver, MyCouponsModel } from './MyCouponsModel'
import styles from './MyCouponsPage.module.css'
import type { UserCoupon } from './UserCoupon'

function MyCouponsPage({ model }: { model: MyCouponsModel }) {
  const { coupons, onlyUsable } = useModel(model)
  return (
    <PageFrame
      title="我的优惠券"
      onBack={() => model.back()}
      actions={
        <button type="button" onClick={() => model.toggleUsable()}>
          {onlyUsable ? '全部' : '仅可用'}
        </button>
      }
    >
      <ViewStateBody model={coupons} onRetry={() => coupons.load()}>
        {() => <Coupons model={model} />}
      </ViewStateBody>
    </PageFrame>
  )
}

function Coupons({ model }: { model: MyCouponsModel }) {
  const { shown, onlyUsable, coupons } = model
  if (shown.length === 0)
    return onlyUsable ? (
      <EmptyView message="没有可用优惠券" />
    ) : (
      <EmptyView message="没有优惠券" onRefresh={() => coupons.load()} />
    )
  return (
    <ul className={cards.cards}>
      {shown.map((coupon) => (
        <li key={coupon.id}>
          <button type="button" className={styles.coupon} onClick={() => model.use(coupon)}>
            <MyCouponCard coupon={coupon} />
          </button>
        </li>
      ))}
    </ul>
  )
}

function MyCouponCard({ coupon }: { coupon: UserCoupon }) {
  const { figure, label, tiers, scope } = couponTexts(coupon)
  return (
    <CouponCard coupon={coupon} isOver={isOver(coupon)} tag={scope}>
      {tiers.length > 0
        ? tiers.map((tier) => <b key={tier}>{tier}</b>)
        : figure && (
            <strong>
              <small>￥</small>
              {figure}
            </strong>
          )}
      {label}
      <span className={styles.use}>
        立即使用
        <ChevronRight size={14} aria-hidden />
      </span>
    </CouponCard>
  )
}

export default pageModule(MyCouponsModel, MyCouponsPage)
