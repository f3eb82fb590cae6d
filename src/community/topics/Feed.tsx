import { useCallback } from 'react'
import cards from '../../ui/card.module.css'
import { PagedList, type PagedListProps } from '../../ui/lists/PagedList'
import type { CommunityContent } from '../content/CommunityContent'
import { FeedItem } from './FeedItem'
import type { FeedModel } from './FeedModel'

type FeedProps = Omit<PagedListProps<CommunityContent>, 'children' | 'className' | 'step'> & {
  model: FeedModel
}

/** What was written, one item after the other. */
export function Feed({ model, ...list }: FeedProps) {
  // Always the same function: a page that draws itself anew leaves all these items as they are.
  const draw = useCallback(
    (content: CommunityContent) => (
      <li key={content.id}>
        <FeedItem content={content} onFollowed={() => model.followChanged()} />
      </li>
    ),
    [model],
  )
  return (
    <PagedList model={model} className={cards.cards} step={6} {...list}>
      {draw}
    </PagedList>
  )
}
