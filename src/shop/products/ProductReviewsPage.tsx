import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { Avatar } from '../../ui/controls/Avatar'
import { SwipeTabs } from '../../ui/controls/SwipeTabs'
import { PictureGrid } from '../../ui/images/PictureGrid'
import { PagedList } from '../../ui/lists/PagedList'
import { useModel } from '../../ui/useModel'
import type { ProductReview } from './ProductReview'
import { ProductReviewsModel } from './ProductReviewsModel'
import styles from './ProductReviewsPage.module.css'

const NOBODY = '匿名用户'

function ProductReviewsPage({ model }: { model: ProductReviewsModel }) {
  const { reviews, titles, level } = useModel(model)
  return (
    <PageFrame title="商品评价" onBack={() => model.back()} ownScroll>
      <SwipeTabs titles={titles} index={level} onChange={(at) => model.choose(at)}>
        <PagedList model={reviews} className={cards.cards}>
          {(review) => <Review key={review.id} review={review} />}
        </PagedList>
      </SwipeTabs>
    </PageFrame>
  )
}

function Review({ review }: { review: ProductReview }) {
  const { users, date, content, images, reply } = review
  const [answer] = reply
  const paths = images.split(',').filter(Boolean)
  return (
    <li className={styles.review}>
      <div className={styles.author}>
        <Avatar picture={users?.avatar} size="44px" />
        <p>
          {users?.name || NOBODY}
          <small>{date}</small>
        </p>
      </div>
      {content && <p className={styles.text}>{content}</p>}
      {paths.length > 0 && <PictureGrid images={paths} />}
      {answer && (
        <p className={styles.answer}>
          <b>{answer.users?.name ? `${answer.users.name}+:` : `${NOBODY}：`}</b>
          {answer.content}
        </p>
      )}
    </li>
  )
}

export default pageModule(ProductReviewsModel, ProductReviewsPage)
