import { goodsPictures } from '../../api/goodsPictures'
import { HtmlContent } from '../../media/html'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { phrases } from '../../ui/phrases'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { GoodsPictures } from '../products/GoodsPictures'
import { isShipped } from './PointsGoods'
import { PointsGoodsDetailModel } from './PointsGoodsDetailModel'
import styles from './PointsGoodsDetailPage.module.css'

function PointsGoodsDetailPage({ model }: { model: PointsGoodsDetailModel }) {
  const { goods } = useModel(model)
  const { record } = useModel(goods)
  return (
    <PageFrame
      title="商品信息"
      onBack={() => model.back()}
      footer={record && <ExchangeButton model={model} />}
    >
      <ViewStateBody model={goods} onRetry={() => goods.load()}>
        {() => <Goods model={model} />}
      </ViewStateBody>
    </PageFrame>
  )
}

function Goods({ model }: { model: PointsGoodsDetailModel }) {
  const goods = model.goods.record!
  const { images, sales = '', title, description = '' } = goods
  return (
    <article className={styles.goods}>
      <GoodsPictures paths={goodsPictures(images)} />
      <header className={styles.head}>
        <p>
          <span>
            呼吸豆 <b>{model.price.price}</b>
          </span>
          <span>{sales} 人已兑换</span>
        </p>
        <h2>{phrases(title)}</h2>
        {!isShipped(goods) && <p>虚拟物品 无需快递发货</p>}
      </header>
      <section className={styles.description}>
        <h3>商品详情</h3>
        <HtmlContent html={description} />
      </section>
    </article>
  )
}

const ExchangeButton = ({ model }: { model: PointsGoodsDetailModel }) => (
  <AppButton disabled={!model.mayExchange} onClick={() => model.exchange()}>
    {model.isOutOfReach ? '呼吸豆不足' : '立即兑换'}
  </AppButton>
)

export default pageModule(PointsGoodsDetailModel, PointsGoodsDetailPage)
