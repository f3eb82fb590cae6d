import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { StarRating } from '../../ui/controls/StarRating'
import { PagedList } from '../../ui/lists/PagedList'
import { decimalText } from '../../ui/texts/decimalText'
import { useModel } from '../../ui/useModel'
import { Opinion } from '../Opinion'
import { type ServiceReview, ServiceReviewsModel } from './ServiceReviewsModel'
import styles from './ServiceReviewsPage.module.css'

function ServiceReviewsPage({ model }: { model: ServiceReviewsModel }) {
  const { reviews, args } = model
  const { tags, total } = useModel(reviews)
  return (
    <PageFrame title="服务评价" onBack={() => model.back()} ownScroll>
      <PagedList
        model={reviews}
        className={styles.reviews}
        emptyText="暂无数据"
        header={
          tags.length > 0 && (
            <section className={styles.summary}>
              <p>
                服务得分 <strong>{decimalText(args.tribe.service_score)}</strong>
              </p>
              <p>评价次数 ({total})</p>
              <ul className={styles.tags}>
                {tags.map(({ tag_name, use_count }) => (
                  <li key={tag_name}>
                    {tag_name}({use_count})
                  </li>
                ))}
              </ul>
            </section>
          )
        }
      >
        {(review) => <Review key={`${review.create_time_format} ${review.pinglun}`} review={review} />}
      </PagedList>
    </PageFrame>
  )
}

function Review({ review: { user, score, create_time_format, pinglun } }: { review: ServiceReview }) {
  return (
    <li>
      <Opinion name={user?.nickname} avatar={user?.avatar} small content={pinglun}>
        <p className={styles.stars}>
          <StarRating value={Math.floor(score)} label="评分" spacing={false} />
          <span>{create_time_format}</span>
        </p>
      </Opinion>
    </li>
  )
}

export default pageModule(ServiceReviewsModel, ServiceReviewsPage)
