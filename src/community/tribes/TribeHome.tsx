import { ArrowUpToLine, type LucideIcon, PenLine, Search } from 'lucide-react'
import type { TribeInfo } from '../../care'
import { MessageCentrePage } from '../../navigation/appPages'
import { openPage } from '../../navigation/navigator'
import { PageFrame } from '../../navigation/PageFrame'
import { ensureLoggedIn } from '../../session/session'
import cards from '../../ui/card.module.css'
import { PagedItems } from '../../ui/lists/PagedList'
import { PagedTabs } from '../../ui/lists/PagedTabs'
import { useModel } from '../../ui/useModel'
import { drawTribeQuestion } from '../questions/drawQuestion'
import { ActivityRow } from './ActivityRow'
import { TribeContentTab } from './TribeContentTab'
import styles from './TribeHome.module.css'
import { TribeHomeHeader } from './TribeHomeHeader'
import { TribeNotices } from './TribeNotices'
import type { TribePageModel } from './TribePageModel'

interface Props {
  model: TribePageModel
  tribe: TribeInfo
}

/** What goes on in a tribe, for its members. */
export function TribeHome({ model, tribe }: Props) {
  const { titles, tab, mayWrite, questions, videos, contents, activities } = useModel(model)
  return (
    <PageFrame
      title={tribe.title}
      bar="blue"
      onBack={() => model.back()}
      search={<Bar model={model} />}
      ownScroll
    >
      <PagedTabs
        titles={titles}
        index={tab}
        onChange={(at) => model.show(at)}
        topColor="var(--app-blue)"
        onRefresh={() => model.refresh()}
        header={<TribeHomeHeader model={model} tribe={tribe} />}
        floating={(toTop) => (
          <>
            {mayWrite && <FloatingButton icon={PenLine} label="发动态" onClick={() => model.write()} />}
            {toTop && (
              <FloatingButton
                icon={ArrowUpToLine}
                label="回顶部"
                onClick={() => {
                  toTop()
                  model.refreshLists()
                }}
              />
            )}
          </>
        )}
      >
        <TribeContentTab list={contents} top={<TribeNotices model={model} />} />
        <PagedItems model={questions} className={cards.cards} step={6}>
          {drawTribeQuestion}
        </PagedItems>
        <TribeContentTab list={videos} />
        <PagedItems model={activities} className={cards.rows}>
          {(activity) => (
            <li key={activity.id}>
              <ActivityRow activity={activity} />
            </li>
          )}
        </PagedItems>
      </PagedTabs>
    </PageFrame>
  )
}

function Bar({ model }: Pick<Props, 'model'>) {
  return (
    <search className={styles.bar}>
      <button type="button" className={styles.search} onClick={() => model.search()}>
        <Search size={18} aria-hidden /> 搜索部落内容
      </button>
      <button type="button" onClick={() => ensureLoggedIn() && openPage(MessageCentrePage)}>
        消息
      </button>
      <button type="button" onClick={() => model.leave()}>
        退出
      </button>
    </search>
  )
}

interface FloatingButtonProps {
  icon: LucideIcon
  label: string
  onClick: () => void
}

function FloatingButton({ icon: Icon, label, onClick }: FloatingButtonProps) {
  return (
    <button type="button" className={styles.floating} onClick={onClick}>
      <Icon size={20} aria-hidden />
      {label}
    </button>
  )
}
