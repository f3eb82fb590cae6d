import { type ReactNode, useCallback } from 'react'
import cards from '../../ui/card.module.css'
import { PagedItems } from '../../ui/lists/PagedList'
import { useModel } from '../../ui/useModel'
import { type CommunityContent, ContentType } from '../content/CommunityContent'
import { ContentListItem } from '../content/ContentListItem'
import { QuestionListItem } from '../questions/QuestionListItem'
import type { TribeContentListModel } from './TribeContentListModel'

interface TribeContentTabProps {
  list: TribeContentListModel
  /** Stands above the first item. */
  top?: ReactNode
}

/** What was written in a tribe, with the questions to its doctor among it. */
export function TribeContentTab({ list, top }: TribeContentTabProps) {
  const { items } = useModel(list)
  const draw = useCallback(
    (content: CommunityContent) => (
      <li key={content.id}>
        {content.type === ContentType.question ? (
          <QuestionListItem question={content.question} />
        ) : (
          <ContentListItem content={content} list={list} />
        )}
      </li>
    ),
    [list],
  )
  return (
    <>
      {items.length > 0 && top}
      <PagedItems model={list} className={cards.cards} step={6}>
        {draw}
      </PagedItems>
    </>
  )
}
