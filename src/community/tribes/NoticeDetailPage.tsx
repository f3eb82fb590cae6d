import { CalendarClock } from 'lucide-react'
import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { PagedList } from '../../ui/lists/PagedList'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import type { ContentActivity } from '../content/ContentActivity'
import { ContentListItem } from '../content/ContentListItem'
import { PictureButtons } from '../content/ContentMedia'
import { plainText } from '../content/texts'
import { NoticeDetailModel } from './NoticeDetailModel'
import styles from './NoticeDetailPage.module.css'
import { noticeDate, noticePeriod } from './noticeTimes'

function NoticeDetailPage({ model }: { model: NoticeDetailModel }) {
  const { notice, contents } = useModel(model)
  return (
    <PageFrame title="公告详情" onBack={() => model.back()} ownScroll>
      <PagedList
        model={contents}
        className={cards.cards}
        step={6}
        // Nobody needs to write about it.
        empty={<p />}
        header={
          <div className={styles.frame}>
            <ViewStateBody model={notice} onRetry={() => notice.load()}>
              {() => notice.record && <Notice notice={notice.record} />}
            </ViewStateBody>
          </div>
        }
      >
        {(content) => (
          <li key={content.id}>
            <ContentListItem content={content} list={contents} />
          </li>
        )}
      </PagedList>
    </PageFrame>
  )
}

function Notice({ notice }: { notice: ContentActivity }) {
  const { title, start_time, end_time, content } = notice
  const { created, fulltext, introtext, img = [] } = content ?? {}
  const text = plainText(fulltext ?? introtext)
  return (
    <article className={styles.notice}>
      <h2>{title}</h2>
      {created && <p className={styles.small}>发布 {noticeDate(created)}</p>}
      <p className={styles.label}>
        <CalendarClock size={18} aria-hidden /> 活动时间
      </p>
      <p>{noticePeriod(start_time, end_time)}</p>
      {text && <p className={styles.text}>{text}</p>}
      {img.length > 0 && (
        <div className={styles.pictures}>
          <PictureButtons images={img} small />
        </div>
      )}
    </article>
  )
}

export default pageModule(NoticeDetailModel, NoticeDetailPage)
