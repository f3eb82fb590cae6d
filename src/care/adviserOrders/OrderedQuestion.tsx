import { fullImageUrl } from '../../api/imageUrl'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { phrases } from '../../ui/phrases'
import type { AdviserServiceOrder } from './AdviserServiceOrder'
import styles from './OrderedQuestion.module.css'

/** What was asked, with its first picture. */
export function OrderedQuestion({ order }: { order: AdviserServiceOrder }) {
  const { title, introtext, img } = order.question?.content ?? {}
  const picture = img?.split(',').find(Boolean)
  return (
    <span className={styles.question}>
      {picture && (
        <NetworkImageView src={fullImageUrl(picture)} width="1.6rem" height="1.6rem" radius="8px" />
      )}
      <span className={styles.texts}>
        <strong>{phrases(title)}</strong>
        <span className={styles.text}>{introtext}</span>
      </span>
    </span>
  )
}
