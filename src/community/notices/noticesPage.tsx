import type { PageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import styles from '../../ui/card.module.css'
import { PagedList } from '../../ui/lists/PagedList'
import { shown } from '../../ui/shown'
import { NoticeCard } from './NoticeCard'
import { NoticesModel } from './NoticesModel'
import type { NoticeKind } from './noticeKinds'

function NoticesPage({ model }: { model: NoticesModel }) {
  const { kind, list } = model
  return (
    <PageFrame title={kind.title} onBack={() => model.back()} ownScroll>
      <PagedList model={list} className={styles.cards}>
        {(notice) => (
          <NoticeCard
            key={`${notice.cont_id} ${notice.user_id} ${notice.time}`}
            notice={notice}
            kind={kind}
          />
        )}
      </PagedList>
    </PageFrame>
  )
}

/** The page for one kind of notices. */
export const noticesPage =
  (kind: NoticeKind): PageModule<void, void> =>
  (page) =>
    shown(new NoticesModel(page, kind), NoticesPage)
