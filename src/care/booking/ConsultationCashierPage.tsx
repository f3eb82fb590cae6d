import { BadgePercent, ChevronRight, type LucideIcon, Ticket, Wallet } from 'lucide-react'
import type { ReactNode } from 'react'
import { pageModule } from '../../navigation/Page'
import { OrderPayment } from '../../payment'
import { decimalText } from '../../ui/texts/decimalText'
import { useModel } from '../../ui/useModel'
import { ConsultationCashierModel } from './ConsultationCashierModel'
import styles from './ConsultationCashierPage.module.css'

function ConsultationCashierPage({ model }: { model: ConsultationCashierModel }) {
  const { args, price, amount, discount, coupons, isCancelled } = useModel(model)
  const { type, isQuick, doctor, doctorname } = args.request
  const doctorName = isQuick ? '' : (doctor?.name ?? doctorname ?? '')
  return (
    <OrderPayment model={model} title="收银台" price={`¥${decimalText(price)}`}>
      <Row title={`${type === 1 ? '图文问诊' : '电话问诊'} ${doctorName}`}>{decimalText(price)}元</Row>
      <Row icon={Wallet} title="支付金额">
        {amount}元
      </Row>
      <button
        type="button"
        className={styles.row}
        disabled={isCancelled}
        onClick={() => model.chooseCoupon()}
      >
        <Ticket size={20} aria-hidden />
        可选优惠券
        <span className={styles.value}>
          {coupons.record && `${coupons.record.length}个`}
          {coupons.viewState === 'error' && '加载失败，重试'}
          <ChevronRight size={18} aria-hidden />
        </span>
      </button>
      <Row icon={BadgePercent} title="优惠券折扣">
        -{decimalText(discount)}
      </Row>
    </OrderPayment>
  )
}

function Row({ icon: Icon, title, children }: { icon?: LucideIcon; title: string; children: ReactNode }) {
  return (
    <p className={styles.row}>
      {Icon && <Icon size={20} aria-hidden />}
      {title}
      <span className={styles.value}>{children}</span>
    </p>
  )
}

export default pageModule(ConsultationCashierModel, ConsultationCashierPage)
