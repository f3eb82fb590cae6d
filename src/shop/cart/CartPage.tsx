import { firstPicture } from '../../api/goodsPictures'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { PriceBar } from '../../payment'
import cards from '../../ui/card.module.css'
import { GoodsRow } from '../../ui/controls/GoodsRow'
import { ImageCheckBox } from '../../ui/controls/ImageCheckBox'
import { Stepper } from '../../ui/controls/Stepper'
import { PagedList } from '../../ui/lists/PagedList'
import { decimalText } from '../../ui/texts/decimalText'
import { useModel } from '../../ui/useModel'
import type { CartLine } from './CartLine'
import { CartModel } from './CartModel'
import styles from './CartPage.module.css'

function CartPage({ model }: { model: CartModel }) {
  const { cart, isManaging } = useModel(model)
  return (
    <PageFrame
      title="购物车"
      onBack={() => model.back()}
      actions={
        <button type="button" onClick={() => model.toggleManaging()}>
          {isManaging ? '完成' : '管理'}
        </button>
      }
      footer={cart.items.length > 0 && <Bar model={model} />}
      ownScroll
    >
      <PagedList model={cart} className={cards.cards} emptyText="购物车是空的" onRefresh={model.reload}>
        {(line) => <Line key={line.id} model={model} line={line} />}
      </PagedList>
    </PageFrame>
  )
}

function Line({ model, line }: { model: CartModel; line: CartLine }) {
  useModel(model)
  const { title, images, price } = line.mirtshopitem ?? {}
  return (
    <li className={styles.line}>
      <button type="button" className={styles.open} aria-label="商品详情" onClick={() => model.open(line)} />
      <ImageCheckBox label={title} checked={model.isMarked(line)} onChange={() => model.mark(line)} />
      <GoodsRow
        picture={firstPicture(images)}
        title={title}
        price={price !== undefined && `￥${decimalText(price)}`}
        count={
          <Stepper label="数量" value={model.countOf(line)} onStep={(by) => model.changeCount(line, by)} />
        }
      />
    </li>
  )
}

function Bar({ model }: { model: CartModel }) {
  const { allMarked, isManaging, total, isPriced } = model
  return (
    <div className={styles.bar}>
      <ImageCheckBox checked={allMarked} onChange={() => model.markAll()}>
        全选
      </ImageCheckBox>
      {isManaging ? (
        <PriceBar button="删除" onClick={() => model.delete()} />
      ) : (
        <PriceBar button="去结算" onClick={() => model.checkOut()}>
          <span>合计: </span>
          <strong data-old={!isPriced}>￥{total}</strong>
        </PriceBar>
      )}
    </div>
  )
}

export default pageModule(CartModel, CartPage)
