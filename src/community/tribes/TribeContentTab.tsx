import { RefreshCw } from 'lucide-react'
import { useCallback } from 'react'
import cards from '../../ui/card.module.css'
import { PagedItems } from '../../ui/lists/PagedList'
import { useModel } from '../../ui/useModel'
import { type CommunityContent, ContentType } from '../content/CommunityContent'
import { ContentListItem } from '../content/ContentListItem'
import { QuestionListItem } from '../questions/QuestionListItem'
import { ActivityRow } from './ActivityRow'
import type { TribeActivityListModel } from './TribeActivityListModel'
import type { TribeContentListModel } from './TribeContentListModel'
import styles from './TribeContentTab.module.css'

interface TribeContentTabProps {
  list: TribeContentListModel
  /** What is ahead in the tribe, above the first item. */
  notices?: TribeActivityListModel
}

/** What was written in a tribe, with the questions to its doctor among it. */
export function TribeContentTab({ list, notices }: TribeContentTabProps) {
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
      {notices && items.length > 0 && <Notices list={notices} />}
      <PagedItems model={list} className={cards.cards} step={6}>
        {draw}
      </PagedItems>
    </>
  )
}

function Notices({ list }: { list: TribeActivityListModel }) {
  const { items } = useModel(list)
  if (items.length === 0) return null
  return (
    <section className={styles.notices}>
      <header>
        <h2>公告</h2>
        <button type="button" onClick={() => list.refresh()}>
          <RefreshCw size={16} aria-hidden /> 刷新获取公告
        </button>
      </header>
      {items.map((activity) => (
        <ActivityRow key={activity.id} activity={activity} />
      ))}
    </section>
  )
}
