import type { ReactElement, ReactNode } from 'react'
import { fullImageUrl } from '../../api/imageUrl'
import { PageFrame } from '../../navigation/PageFrame'
import card from '../../ui/card.module.css'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { PagedList } from '../../ui/lists/PagedList'
import type { PagedListModel } from '../../ui/lists/PagedListModel'
import { phrases } from '../../ui/phrases'
import styles from './PrizeList.module.css'
import type { TitledImageItem } from './prizeRecords'

interface PrizeListPageProps<T> {
  title: string
  prizes: PagedListModel<T>
  onBack: () => void
  /** Draws an item as a `PrizeRow`. */
  children: (item: T) => ReactElement
}

export const PrizeListPage = <T extends object>({
  title,
  prizes,
  onBack,
  children,
}: PrizeListPageProps<T>) => (
  <PageFrame title={title} onBack={onBack} ownScroll>
    <PagedList model={prizes} className={card.rows} emptyText="暂无奖品">
      {children}
    </PagedList>
  </PageFrame>
)

interface PrizeRowProps {
  prize: TitledImageItem
  /** How the user stands with it. */
  children?: ReactNode
}

export const PrizeRow = ({ prize: { title, content, image = '' }, children }: PrizeRowProps) => (
  <li className={styles.prize}>
    <NetworkImageView src={image && fullImageUrl(image)} width="1.2rem" height="1.2rem" radius="8px" />
    <div className={styles.texts}>
      <h2>{phrases(title)}</h2>
      <p>{phrases(content)}</p>
    </div>
    {children}
  </li>
)
