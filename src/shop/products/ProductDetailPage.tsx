import { ArrowUpToLine, CirclePlay, Headset, ShoppingCart } from 'lucide-react'
import { type ReactElement, useCallback, useRef } from 'react'
import { goodsPictures } from '../../api/goodsPictures'
import { HtmlContent } from '../../media/html'
import { VideoPlayer } from '../../media/video'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton, BorderedButton } from '../../ui/controls/buttons'
import { CountBadge } from '../../ui/controls/CountBadge'
import { phrases } from '../../ui/phrases'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { decimalText } from '../../ui/texts/decimalText'
import { useModel } from '../../ui/useModel'
import { GoodsPictures } from './GoodsPictures'
import { ProductDetailModel } from './ProductDetailModel'
import styles from './ProductDetailPage.module.css'
import type { ShopProduct } from './ShopProduct'

function ProductDetailPage({ model }: { model: ProductDetailModel }) {
  const { product, isScrolled } = useModel(model)
  const { record } = useModel(product)
  return (
    <PageFrame
      title={isScrolled ? <Tabs model={model} /> : ''}
      name="商品详情"
      bar="over"
      onBack={() => model.goBack()}
      actions={
        record && (
          <button type="button" className={styles.share} onClick={() => model.share()}>
            {record.fencheng === 1 ? '分享赚呼吸豆' : '分享'}
          </button>
        )
      }
      footer={record && <Actions model={model} />}
    >
      <ViewStateBody model={product} onRetry={() => product.load()}>
        {() => <Product model={model} product={record!} />}
      </ViewStateBody>
    </PageFrame>
  )
}

const Tabs = ({ model }: { model: ProductDetailModel }) => (
  <span className={styles.tabs}>
    <span aria-current="page">详情</span>
    <button type="button" onClick={() => model.openReviews()}>
      评价
    </button>
  </span>
)

function Product({ model, product }: { model: ProductDetailModel; product: ShopProduct }) {
  const pictures = goodsPictures(product.images)
  const film = product.introduce_video
  const top = useRef<HTMLDivElement>(null)
  // Whatever the page begins with, its first pixels tell whether it has been scrolled.
  const watch = useCallback(
    (mark: HTMLDivElement | null) => {
      if (!mark) return
      top.current = mark
      const watcher = new IntersectionObserver((moments) =>
        model.set({ isScrolled: !moments.at(-1)!.isIntersecting }),
      )
      watcher.observe(mark)
      return () => watcher.disconnect()
    },
    [model],
  )
  return (
    <article className={styles.product}>
      <div ref={watch} className={styles.mark} />
      {pictures.length > 0 ? (
        <GoodsPictures
          paths={pictures}
          first={film ? (cover) => <Film key="film" model={model} address={film} cover={cover} /> : undefined}
        />
      ) : (
        <div className={styles.noPictures} />
      )}
      <header className={styles.head}>
        <h2>{phrases(product.title)}</h2>
        <span>已售 {product.sale_count}</span>
        <b>
          <small>￥</small>
          {decimalText(product.price)}
        </b>
      </header>
      {product.description && (
        <div className={styles.description}>
          <HtmlContent html={product.description} video={(address) => <VideoPlayer address={address} />} />
        </div>
      )}
      <button type="button" className={styles.toTop} onClick={() => top.current?.scrollIntoView()}>
        <ArrowUpToLine size={20} aria-hidden />
        回到顶部
      </button>
    </article>
  )
}

interface FilmProps {
  model: ProductDetailModel
  address: string
  cover: ReactElement
}

function Film({ model, address, cover }: FilmProps) {
  if (model.isPlaying)
    return (
      <div className={styles.playing}>
        <VideoPlayer address={address} autoPlay onFinished={() => model.set({ isPlaying: false })} />
      </div>
    )
  return (
    <button
      type="button"
      className={styles.film}
      aria-label="播放视频"
      onClick={() => model.set({ isPlaying: true })}
    >
      {cover}
      <CirclePlay size={64} strokeWidth={1} aria-hidden />
    </button>
  )
}

const Actions = ({ model }: { model: ProductDetailModel }) => (
  <div className={styles.actions}>
    <button type="button" onClick={() => model.consult()}>
      <Headset size={24} strokeWidth={1.5} aria-hidden />
      客服
    </button>
    <button type="button" onClick={() => model.openCart()}>
      <ShoppingCart size={24} strokeWidth={1.5} aria-hidden />
      购物车
      <CountBadge count={Math.min(model.cartCount, 99)} />
    </button>
    <BorderedButton onClick={() => model.addToCart()}>加入购物车</BorderedButton>
    <AppButton onClick={() => model.buy()}>立即购买</AppButton>
  </div>
)

export default pageModule(ProductDetailModel, ProductDetailPage)
