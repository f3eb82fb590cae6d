import {
  ArrowUpToLine,
  FileHeart,
  HeartPulse,
  type LucideIcon,
  MessageCircleQuestion,
  MessagesSquare,
  PenLine,
  Search,
} from 'lucide-react'
import { showNotAvailable } from '../../app/navigation/notAvailable'
import { PageFrame } from '../../app/navigation/PageFrame'
import { ensureLoggedIn } from '../../app/session'
import type { TribeInfo } from '../../care'
import cards from '../../ui/card.module.css'
import { IconLabelTile } from '../../ui/controls/IconLabelTile'
import { decimalText } from '../../ui/decimalText'
import { PagedItems } from '../../ui/lists/PagedList'
import { PagedTabs } from '../../ui/lists/PagedTabs'
import { useModel } from '../../ui/useModel'
import { drawTribeQuestion } from '../questions/drawQuestion'
import { ActivityRow } from './ActivityRow'
import { TribeContentTab } from './TribeContentTab'
import styles from './TribeHome.module.css'
import { TribeNotices } from './TribeNotices'
import { TribeOwnerCard } from './TribeOwnerCard'
import type { TribePageModel } from './TribePageModel'
import tribeStyles from './tribe.module.css'

interface Props {
  model: TribePageModel
  tribe: TribeInfo
}

/** What goes on in a tribe, for its members. */
export function TribeHome({ model, tribe }: Props) {
  const { titles, tab, questions, videos, contents, activities } = useModel(model)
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
        header={<Header model={model} tribe={tribe} />}
        floating={(toTop) => (
          <>
            {tribe.speak_rule === MEMBERS_WRITE && (
              <FloatingButton icon={PenLine} label="发动态" onClick={() => model.write()} />
            )}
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

const MEMBERS_WRITE = 2

function Bar({ model }: Pick<Props, 'model'>) {
  return (
    <search className={styles.bar}>
      <button type="button" className={styles.search} onClick={() => model.search()}>
        <Search size={18} aria-hidden /> 搜索部落内容
      </button>
      <button type="button" onClick={() => ensureLoggedIn() && showNotAvailable()}>
        消息
      </button>
      <button type="button" onClick={() => model.leave()}>
        退出
      </button>
    </search>
  )
}

function FloatingButton({
  icon: Icon,
  label,
  onClick,
}: {
  icon: LucideIcon
  label: string
  onClick: () => void
}) {
  return (
    <button type="button" className={styles.floating} onClick={onClick}>
      <Icon size={20} aria-hidden />
      {label}
    </button>
  )
}

function Header({ model, tribe }: Props) {
  const { services } = useModel(model)
  const { counts } = useModel(model.news)
  const { member_count = 0, service_times, service_score, service_status } = tribe
  const offers = [
    { kind: 'reportReading', item: services.report[0] },
    { kind: 'healthAdvice', item: services.health[0] },
  ] as const
  return (
    <>
      <TribeOwnerCard tribe={tribe} />
      <div className={styles.header}>
        <div className={styles.figures}>
          <Figure label="成员人数">{member_count}</Figure>
          <Figure label="服务人次">{service_times}</Figure>
          <button type="button" onClick={() => model.openReviews()}>
            <Figure label="服务得分">{decimalText(service_score)}</Figure>
          </button>
        </div>
        <div className={tribeStyles.tiles}>
          <IconLabelTile
            icon={MessagesSquare}
            tone="green"
            label="我的问答"
            hasNews={counts.questions !== 0}
            onClick={() => model.openQuestions()}
          />
          <IconLabelTile
            icon={MessageCircleQuestion}
            tone="orange"
            label="向TA提问"
            onClick={() => model.askIfOpen()}
          />
          {service_status === 1 && (
            <>
              <IconLabelTile
                icon={FileHeart}
                tone="violet"
                label="报告解读"
                hasNews={counts.reports !== 0}
                onClick={() => model.openService('reportReading')}
              />
              <IconLabelTile
                icon={HeartPulse}
                tone="blue"
                label="健康指导"
                hasNews={counts.health !== 0}
                onClick={() => model.openService('healthAdvice')}
              />
            </>
          )}
        </div>
        {offers.some(({ item }) => item) && (
          <div className={styles.offers}>
            {offers.map(
              ({ kind, item }) =>
                item && (
                  <button
                    key={kind}
                    type="button"
                    className={styles.offer}
                    data-tone={kind === 'healthAdvice' ? 'blue' : 'orange'}
                    onClick={() => model.openOffer(kind, item.price)}
                  >
                    <span>
                      <b>￥{decimalText(item.price)}</b>起
                    </span>
                    {kind === 'healthAdvice' ? '健康指导' : '报告解读'}
                  </button>
                ),
            )}
          </div>
        )}
      </div>
    </>
  )
}

const Figure = ({ label, children }: { label: string; children: string | number }) => (
  <span className={styles.figure}>
    <b>{children}</b>
    {label}
  </span>
)
