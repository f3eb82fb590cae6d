import { CalendarClock } from 'lucide-react'
import { useLayoutEffect } from 'react'
import { UserHomePage } from '../../community/pages'
import { showPowerExplanationDialog } from '../../health'
import { openPage } from '../../navigation/navigator'
import { isCancelled } from '../../session/records/UserInfo'
import { PullToRefresh } from '../../ui/lists/PullToRefresh'
import { pageDrawn } from '../../ui/overlays/toast'
import { phrases } from '../../ui/phrases'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import textIcon from '../../ui/textIcon.module.css'
import { useModel } from '../../ui/useModel'
import { ExplainedHead, PlaceTable } from '../shared/PlaceTable'
import type { BoardModel } from './BoardModel'
import styles from './BoardView.module.css'
import { rankings } from './boards'
import type { GameRankEntry } from './GameRankEntry'
import { rankValueText } from './rankValueText'
import { showMatchMeaning } from './showMatchMeaning'

interface BoardViewProps {
  model: BoardModel
  onClaim: () => void
}

/** One list of places, with the user's own one below it. */
export function BoardView({ model, onClaim }: BoardViewProps) {
  const { record } = useModel(model)
  return (
    <div className={styles.board}>
      <PullToRefresh onRefresh={() => model.refresh()}>
        <ViewStateBody model={model} onRetry={() => model.load()}>
          {() => <Places model={model} />}
        </ViewStateBody>
      </PullToRefresh>
      {record && <OwnPlace model={model} onClaim={onClaim} />}
    </div>
  )
}

function Places({ model }: { model: BoardModel }) {
  const { entries } = model.record!
  const { type, figure, unit = '', hint = '24点更新昨日数据', match } = model.board
  const { isRewarded } = rankings[model.ranking]
  const explain = match ? () => showMatchMeaning(match) : isRewarded && showPowerExplanationDialog
  return (
    <>
      <p className={styles.date}>
        <span>
          <CalendarClock className={textIcon.icon} aria-hidden /> 数据更新时间&nbsp;{' '}
          {entries[0]?.updateTime.slice(0, 10)}
        </span>
        <span className={styles.hint}>{hint}</span>
      </p>
      {isRewarded && (
        <p className={styles.note}>{phrases('如出现结果一致的情况，按参与的先后顺序进行排名')}</p>
      )}
      {entries.length > 0 ? (
        <PlaceTable
          head={[
            '名次',
            '昵称',
            explain ? <ExplainedHead key="figure" title={figure} onExplain={explain} /> : figure,
          ]}
          rows={entries.map((entry, at) => ({
            key: entry.id ?? at,
            ...personOf(entry),
            cells: [rankValueText(type, entry) + unit],
          }))}
        />
      ) : (
        <EmptyView onRefresh={() => model.load()} />
      )}
    </>
  )
}

function personOf({ gameRecord }: GameRankEntry) {
  const user = gameRecord?.user
  const userId = Number(user?.id)
  const onOpen = user && userId && !isCancelled(user) ? () => openPage(UserHomePage, { userId }) : undefined
  return { user, onOpen }
}

function OwnPlace({ model, onClaim }: BoardViewProps) {
  const { own } = model.record!
  const { type, unit = '' } = model.board
  useLayoutEffect(() => pageDrawn.notify(), [])
  return (
    <footer className={styles.own}>
      <span>
        {own?.rank ? (
          <>
            我的排名&nbsp; <b>{own.rank}名</b>
          </>
        ) : (
          '未上榜'
        )}
      </span>
      {model.reward >= 1 ? (
        <button type="button" className={styles.claim} onClick={onClaim}>
          领取奖励
        </button>
      ) : (
        <span>
          {own ? (
            <>
              {type < 4 && '我的功力'}
              <b>{rankValueText(type, own)}</b> {unit}
            </>
          ) : (
            0
          )}
        </span>
      )}
    </footer>
  )
}
