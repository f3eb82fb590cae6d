import { CalendarClock } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { PictureGrid } from '../../ui/images/PictureGrid'
import { PagedItems } from '../../ui/lists/PagedList'
import { PullToRefresh } from '../../ui/lists/PullToRefresh'
import { phrases } from '../../ui/phrases'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import type { ContentActivity } from '../content/ContentActivity'
import { ContentListItem } from '../content/ContentListItem'
import { plainText } from '../content/texts'
import { NoticeDetailModel } from './NoticeDetailModel'
import styles from './NoticeDetailPage.module.css'
import { noticeDate, noticePeriod } from './noticeTimes'

function NoticeDetailPage({ model }: { model: NoticeDetailModel }) {
  const { notice, contents } = useModel(model)
  const { record } = useModel(notice)
  const { items } = useModel(contents)
  return (
    <PageFrame title="公告详情" onBack={() => model.back()} ownScroll>
      <PullToRefresh onRefresh={() => model.refresh()}>
        <ViewStateBody model={notice} onRetry={() => model.start()}>
          {() => record && <Notice notice={record} />}
        </ViewStateBody>
        {/* Without the notice one sign that they load, or can't be loaded, is enough. */}
        {(record || items.length > 0) && (
          <PagedItems
            model={contents}
            className={cards.cards}
            step={6}
            // Nobody needs to write about it.
            empty={<p />}
          >
            {(content) => (
              <li key={content.id}>
                <ContentListItem content={content} list={contents} />
              </li>
            )}
          </PagedItems>
        )}
      </PullToRefresh>
    </PageFrame>
  )
}

function Notice({ notice }: { notice: ContentActivity }) {
  const { title, start_time, end_time, content } = notice
  const { created, fulltext, introtext, img = [] } = content ?? {}
  const text = plainText(fulltext ?? introtext)
  const period = noticePeriod(start_time, end_time)
  return (
    <article className={styles.notice}>
      <h2 className={styles.title}>{phrases(title)}</h2>
      {created && <p className={styles.small}>发布 {noticeDate(created)}</p>}
      {period && (
        <>
          <p className={styles.label}>
            <CalendarClock size={18} aria-hidden /> 活动时间
          </p>
          <p className={styles.period}>{phrases(period)}</p>
        </>
      )}
      {text && <p className={styles.text}>{text}</p>}
      {img.length > 0 && <PictureGrid images={img} />}
    </article>
  )
}

export default pageModule(NoticeDetailModel, NoticeDetailPage)
