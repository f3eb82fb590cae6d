import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import styles from '../../ui/goodsGrid.module.css'
import { PagedList } from '../../ui/lists/PagedList'
import { ProductCard } from './ProductCard'
import { ShopHomeModel } from './ShopHomeModel'

function ShopHomePage({ model }: { model: ShopHomeModel }) {
  return (
    <PageFrame
      title="呼吸商城"
      bar="band"
      onBack={model.args.isJump ? () => model.back() : undefined}
      actions={
        <>
          <button type="button" onClick={() => model.openMessages()}>
            消息
          </button>
          <button type="button" onClick={() => model.openCart()}>
            购物车
          </button>
        </>
      }
      ownScroll
    >
      <PagedList model={model.products} className={styles.grid} step={8}>
        {(product) => (
          <li key={product.id}>
            <ProductCard product={product} />
          </li>
        )}
      </PagedList>
    </PageFrame>
  )
}

export default pageModule(ShopHomeModel, ShopHomePage)
