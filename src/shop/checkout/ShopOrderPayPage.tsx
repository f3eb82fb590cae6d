import { TicketPercent } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { OrderPayment } from '../../payment'
import { useModel } from '../../ui/useModel'
import { ShopOrderPayModel } from './ShopOrderPayModel'
import styles from './ShopOrderPayPage.module.css'

function ShopOrderPayPage({ model }: { model: ShopOrderPayModel }) {
  const { amount, discount, args } = useModel(model)
  return (
    <OrderPayment model={model}>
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
    </OrderPayment>
  )
}

export default pageModule(ShopOrderPayModel, ShopOrderPayPage)
