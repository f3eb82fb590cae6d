import { TicketPercent } from 'lucide-react'
import { pageModule } from '../../app/navigation/Page'
import { PaymentFrame } from '../../payment'
import { useModel } from '../../ui/useModel'
import { ShopOrderPayModel } from './ShopOrderPayModel'
import styles from './ShopOrderPayPage.module.css'

function ShopOrderPayPage({ model }: { model: ShopOrderPayModel }) {
  const { timeLeft, amount, discount, method, args } = useModel(model)
  return (
    <PaymentFrame
      title="支付"
      onBack={() => model.back()}
      timeLeft={timeLeft}
      price={`￥${amount}`}
      method={method}
      onMethod={(chosen) => model.choose(chosen)}
      amount={amount}
      onPay={() => model.pay()}
    >
      {args.goods.map(({ title, price = amount }, at) => (
        <p key={at} className={styles.row}>
          <span>{title}</span>
          <span>{price}元</span>
        </p>
      ))}
      <p className={styles.row}>
        <span>
          <TicketPercent size={18} aria-hidden />
          优惠金额
        </span>
        <span>{discount}元</span>
      </p>
    </PaymentFrame>
  )
}

export default pageModule(ShopOrderPayModel, ShopOrderPayPage)
