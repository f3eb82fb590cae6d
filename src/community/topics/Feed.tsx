import cards from '../../ui/card.module.css'
import { PagedList, type PagedListProps } from '../../ui/lists/PagedList'
import type { CommunityContent } from '../content/CommunityContent'
import { FeedItem } from './FeedItem'
import type { FeedModel } from './FeedModel'

type FeedProps = Omit<PagedListProps<CommunityContent>, 'children' | 'className'> & { model: FeedModel }

/** What was written, one item after the other. */
export function Feed({ model, ...list }: FeedProps) {
  return (
    <PagedList model={model} className={cards.cards} step={6} {...list}>
      {(content) => (
        <li key={content.id}>
          <FeedItem content={content} onFollowed={() => model.refresh(model.currentPage)} />
        </li>
      )}
    </PagedList>
  )
}
