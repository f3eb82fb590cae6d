import { CircleCheck, Clock, type LucideIcon, MapPin, Wallet } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { BorderedButton, CopyButton, SlimButton } from '../../ui/controls/buttons'
import { GoodsRow } from '../../ui/controls/GoodsRow'
import { SettingsGroup, SettingsRow } from '../../ui/controls/SettingsRow'
import { phrases } from '../../ui/phrases'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { beansText } from '../../ui/texts/beansText'
import { decimalText } from '../../ui/texts/decimalText'
import { useModel } from '../../ui/useModel'
import { orderAddressText } from '../addresses/ShippingAddress'
import { goodsRowOf } from './goodsRowOf'
import { OrderDetailModel } from './OrderDetailModel'
import styles from './OrderDetailPage.module.css'
import { orderFacts } from './orderFacts'
import { cardOf, type OrderStatus, orderStatus } from './orderStatus'
import { comesAtOnce, isForBeans, type OrderItem, type ShopOrder } from './ShopOrder'

function OrderDetailPage({ model }: { model: OrderDetailModel }) {
  const { order } = model
  const { record } = useModel(order)
  return (
    <PageFrame
      title=""
      name="订单详情"
      bar="band"
      onBack={() => model.back()}
      actions={
        record &&
        !comesAtOnce(record) && (
          <button type="button" onClick={() => model.goHome()}>
            回到首页
          </button>
        )
      }
    >
      <ViewStateBody model={order} onRetry={() => model.load()}>
        {() => <Order model={model} order={record!} />}
      </ViewStateBody>
    </PageFrame>
  )
}

function Order({ model, order }: { model: OrderDetailModel; order: ShopOrder }) {
  const { address, orederitems } = order
  return (
    <>
      <Status model={model} order={order} />
      {address && (
        <section className={styles.address}>
          <MapPin size={20} aria-hidden />
          <p>
            <strong>{address.name}</strong> {address.phone}
            <span>{orderAddressText(address)}</span>
          </p>
        </section>
      )}
      {orederitems.map((item, at) => (
        <Goods key={at} model={model} order={order} item={item} />
      ))}
      <SettingsGroup>
        {orderFacts(order).map((fact) => (
          <SettingsRow
            key={fact.name}
            divider
            title={fact.name}
            trailing={
              <>
                {fact.value}
                {fact.link === '复制' && <CopyButton onClick={() => model.use(fact)} />}
                {fact.link === '查看物流' && (
                  <SlimButton onClick={() => model.use(fact)}>查看物流</SlimButton>
                )}
              </>
            }
          />
        ))}
      </SettingsGroup>
    </>
  )
}

const icons: Record<string, LucideIcon> = {
  等待付款: Wallet,
  等待发货: Clock,
  等待收货: Clock,
  已完成: CircleCheck,
}

function Status({ model, order }: { model: OrderDetailModel; order: ShopOrder }) {
  const { title, hint, action } = orderStatus(order)
  const Icon = icons[title]
  return (
    <header className={styles.status}>
      {Icon && <Icon size={32} aria-hidden />}
      {title && <h2>{title}</h2>}
      {action && <BorderedButton onClick={() => model.act()}>{action}</BorderedButton>}
      {hint && <Hint model={model} order={order} hint={hint} />}
    </header>
  )
}

interface HintProps extends Pick<OrderStatus, 'hint'> {
  model: OrderDetailModel
  order: ShopOrder
}

function Hint({ model, order, hint }: HintProps) {
  // The text names an entry of another page: here it leads there at once.
  if (hint.startsWith('优惠券'))
    return (
      <button type="button" className={styles.hint} onClick={() => model.openCoupons()}>
        {hint}
      </button>
    )
  return (
    <p className={styles.hint}>
      {phrases(hint)}
      {cardOf(order) && (
        <>
          {'   '}
          <CopyButton onClick={() => model.copyCard()} />
        </>
      )}
    </p>
  )
}

interface GoodsProps {
  model: OrderDetailModel
  order: ShopOrder
  item: OrderItem
}

function Goods({ model, order, item }: GoodsProps) {
  const { veridazaItem: product, veridazaVirtualItem: exchanged } = item
  const price = isForBeans(order)
    ? exchanged && `呼吸豆: ${beansText(exchanged.integral)}`
    : product && `单价: ${decimalText(product.price)}元`
  return (
    <section className={styles.goods}>
      {item.product_id !== undefined && (
        <button
          type="button"
          className={styles.open}
          aria-label="商品详情"
          onClick={() => model.openGoods(item)}
        />
      )}
      <h3>
        商品信息
        {product?.alias === 'service-pack' && (
          <SlimButton onClick={() => model.openBenefits()}>查看权益</SlimButton>
        )}
      </h3>
      <GoodsRow {...goodsRowOf(order, item)} price={price} count={`x ${item.count}`} />
    </section>
  )
}

export default pageModule(OrderDetailModel, OrderDetailPage)
