import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { AppButton } from '../../ui/controls/buttons'
import { GoodsRow } from '../../ui/controls/GoodsRow'
import { RadioButtons } from '../../ui/controls/RadioButtons'
import { PicturePicker } from '../../ui/images/PicturePicker'
import { useModel } from '../../ui/useModel'
import { goodsRowOf } from './goodsRowOf'
import { ProductReviewModel } from './ProductReviewModel'
import styles from './ProductReviewPage.module.css'

const HINT = '商品怎么样？'
const levels = [
  [1, '好评'],
  [2, '中评'],
  [3, '差评'],
] as const

function ProductReviewPage({ model }: { model: ProductReviewModel }) {
  const { reviews, args } = useModel(model)
  const { order } = args
  return (
    <PageFrame
      title="发表评论"
      onBack={() => model.back()}
      footer={<AppButton onClick={() => model.publish()}>发布</AppButton>}
    >
      <ul className={cards.cards}>
        {reviews.map(({ text, level, pictures }, at) => {
          const { picture, title } = goodsRowOf(order, order.orederitems[at]!)
          return (
            <li key={at} className={styles.review}>
              <GoodsRow picture={picture} title={title} />
              <textarea
                maxLength={300}
                aria-label={HINT}
                placeholder={HINT}
                value={text}
                onChange={({ target }) => model.change(at, { text: target.value })}
              />
              <PicturePicker
                pictures={pictures}
                onChange={(chosen) => model.change(at, { pictures: chosen })}
                limit={9}
                replaces
                wide
              />
              <RadioButtons
                label="评价"
                choices={levels}
                chosen={level}
                onChoose={(chosen) => model.change(at, { level: chosen })}
              />
            </li>
          )
        })}
      </ul>
    </PageFrame>
  )
}

export default pageModule(ProductReviewModel, ProductReviewPage)
