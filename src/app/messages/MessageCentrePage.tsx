import {
  Bell,
  ChevronRight,
  type LucideIcon,
  Mail,
  MessageCircleQuestion,
  ShoppingBag,
  UsersRound,
} from 'lucide-react'
import { openPage } from '../../navigation/navigator'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { CountBadge } from '../../ui/controls/CountBadge'
import { IconLabelTile } from '../../ui/controls/IconLabelTile'
import { PullToRefresh } from '../../ui/lists/PullToRefresh'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { MessageListPage } from '../pages'
import { MessageCentreModel } from './MessageCentreModel'
import styles from './MessageCentrePage.module.css'
import type { MessageKindRow } from './messageKindRows'
import { socialCounters } from './socialCounters'

function MessageCentrePage({ model }: { model: MessageCentreModel }) {
  return (
    <PageFrame title="消息" onBack={() => model.back()} ownScroll>
      <PullToRefresh onRefresh={() => model.refresh()}>
        <Counters model={model} />
        <ViewStateBody
          model={model.kinds}
          onRetry={() => model.load()}
          empty={<EmptyView message="暂无数据" onRefresh={() => model.load()} />}
        >
          {() => (
            <ul className={styles.kinds}>
              {model.kinds.record!.map((row, at) => (
                <KindRow key={at} row={row} />
              ))}
            </ul>
          )}
        </ViewStateBody>
      </PullToRefresh>
    </PageFrame>
  )
}

function Counters({ model }: { model: MessageCentreModel }) {
  const { record } = useModel(model.counts)
  return (
    <ul className={styles.counters}>
      {socialCounters.map((counter) => (
        <li key={counter.name}>
          <IconLabelTile
            icon={counter.icon}
            label={counter.label}
            tone={counter.tone}
            count={record[counter.name]}
            onClick={() => model.openCounter(counter)}
          />
        </li>
      ))}
    </ul>
  )
}

const looks: Record<string, { icon: LucideIcon; tone: string }> = {
  2: { icon: Bell, tone: 'blue' },
  3: { icon: ShoppingBag, tone: 'orange' },
  4: { icon: UsersRound, tone: 'green' },
  5: { icon: MessageCircleQuestion, tone: 'violet' },
}

function KindRow({ row: { kind, title, unread, time } }: { row: MessageKindRow }) {
  const { icon: Icon, tone } = looks[kind] ?? { icon: Mail }
  const name = title || '消息'
  return (
    <li>
      <button
        type="button"
        className={styles.kind}
        onClick={() => openPage(MessageListPage, { kind, title: name })}
      >
        <span className={styles.icon} data-tone={tone}>
          <Icon size={24} aria-hidden />
          <CountBadge count={unread} />
        </span>
        <span className={styles.texts}>
          {name}
          {time && <small>{time}</small>}
        </span>
        <ChevronRight className={styles.arrow} size={18} aria-hidden />
      </button>
    </li>
  )
}

export default pageModule(MessageCentreModel, MessageCentrePage)
