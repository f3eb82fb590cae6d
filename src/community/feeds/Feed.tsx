import { useCallback } from 'react'
import cards from '../../ui/card.module.css'
import { PagedItems, PagedList, type PagedListProps } from '../../ui/lists/PagedList'
import type { CommunityContent } from '../content/CommunityContent'
import { FeedItem } from './FeedItem'
import type { FeedModel } from './FeedModel'

type FeedProps = Omit<PagedListProps<CommunityContent>, 'children' | 'className' | 'step'> & {
  model: FeedModel
}

/** What was written, one item after the other. */
export const Feed = ({ model, ...list }: FeedProps) => (
  <PagedList model={model} className={cards.cards} step={6} {...list}>
    {useDraw(model)}
  </PagedList>
)

/** The same where something else scrolls it. */
export const FeedItems = ({ model, empty }: Pick<FeedProps, 'model' | 'empty'>) => (
  <PagedItems model={model} className={cards.cards} step={6} empty={empty}>
    {useDraw(model)}
  </PagedItems>
)

/** Always the same function: a page that draws itself anew leaves all these items as they are. */
const useDraw = (model: FeedModel) =>
  useCallback(
    (content: CommunityContent) => (
      <li key={content.id}>
        <FeedItem content={content} onFollowed={() => model.followChanged()} />
      </li>
    ),
    [model],
  )
