import { Megaphone } from 'lucide-react'
import type { ReactNode } from 'react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { localDate } from '../../platform/dates'
import { Avatar } from '../../ui/controls/Avatar'
import { Bean } from '../../ui/emblems/Bean'
import { Cup } from '../../ui/emblems/Cup'
import { Medal } from '../../ui/emblems/Medal'
import { Ticker } from '../../ui/images/Ticker'
import { PullToRefresh } from '../../ui/lists/PullToRefresh'
import { useModel } from '../../ui/useModel'
import type { GameRankEntry } from '../rankings/GameRankEntry'
import { Loaded, MoreButton, Section, TryAgain } from '../shared/Section'
import { Festivity } from './Festivity'
import { MatchEmblem } from './MatchEmblem'
import { matchKind, type PkMatch } from './matchRecords'
import { openMatch } from './openMatch'
import { PkHomeModel } from './PkHomeModel'
import styles from './PkHomePage.module.css'

function PkHomePage({ model }: { model: PkHomeModel }) {
  return (
    <PageFrame
      title="呼吸赛事"
      bar="warm"
      ownScroll
      onBack={() => model.back()}
      actions={
        <button type="button" onClick={model.openOwn}>
          我的比赛
        </button>
      }
    >
      <PullToRefresh onRefresh={() => model.refresh()} topColor="var(--warm-gradient)">
        <Festivity>
          <Wins model={model.wins} />
        </Festivity>
        <div className={styles.sheet}>
          <Section title="荣誉榜" aside={<MoreButton onClick={model.openRankings}>查看排行榜</MoreButton>}>
            <Loaded model={model.honours}>
              {(entries) => (
                <>
                  <ul className={styles.honours}>
                    {entries.map((entry, at) => (
                      <Honour key={at} entry={entry} />
                    ))}
                  </ul>
                  <p className={styles.date}>数据更新时间： {localDate()}</p>
                </>
              )}
            </Loaded>
          </Section>
          <Loaded model={model.featured}>
            {({ mostPlayers, richest }) => (
              <ul className={styles.matches}>
                {mostPlayers ? (
                  <FeaturedMatch match={mostPlayers} tag="人数最多" onOpen={() => openMatch(mostPlayers)}>
                    共{mostPlayers.count}人参加
                  </FeaturedMatch>
                ) : (
                  <li aria-hidden />
                )}
                {richest ? (
                  <FeaturedMatch match={richest} tag="奖励最丰厚" onOpen={() => openMatch(richest)}>
                    最多获得{(richest.max_players ?? 0) * (richest.bet ?? 0)}呼吸豆
                  </FeaturedMatch>
                ) : (
                  <li aria-hidden />
                )}
              </ul>
            )}
          </Loaded>
          <Section title="呼吸赛事">
            <Contest model={model} />
          </Section>
        </div>
      </PullToRefresh>
    </PageFrame>
  )
}

/** Who has lately won how much. Only when that's nobody it gives up its place. */
function Wins({ model }: { model: PkHomeModel['wins'] }) {
  const { record, viewState } = useModel(model)
  if (viewState === 'error')
    return (
      <div className={styles.wins}>
        <TryAgain onClick={() => model.load()} />
      </div>
    )
  if (record?.length === 0) return null
  const lines = (record ?? []).map(
    ({ user, reward = 0 }) => `${user.nickname || '未知用户'}在比赛中获得了${reward}呼吸豆`,
  )
  return (
    <div className={styles.wins}>
      <Megaphone size={18} aria-hidden />
      <Ticker label="获奖消息" lines={lines} />
    </div>
  )
}

const honourOf = ({ type, fvc = 0, mip = 0, jifen = 0 }: GameRankEntry) =>
  type === 6
    ? { title: '铁肺王', value: `${fvc}ml` }
    : type === 7
      ? { title: '最强呼吸肌', value: `${Math.trunc(mip)}cmH2O` }
      : { title: '财富王', value: jifen }

/** The best of all in one respect. */
function Honour({ entry }: { entry: GameRankEntry }) {
  const { title, value } = honourOf(entry)
  const { avatar, nickname } = entry.user
  return (
    <li className={styles.honour}>
      <span className={styles.portrait}>
        <Avatar picture={avatar} small size="1rem" />
        <Medal place={1} size="0.5rem" />
      </span>
      <div>
        <span className={styles.value}>+{value}</span>
        <h3>{title}</h3>
        <p>由 {nickname} 创造</p>
      </div>
    </li>
  )
}

interface FeaturedMatchProps {
  match: PkMatch
  /** What it has more of than any other. */
  tag: string
  onOpen: () => void
  children: ReactNode
}

const FeaturedMatch = ({ match, tag, onOpen, children }: FeaturedMatchProps) => (
  <li className={styles.match}>
    <span className={styles.tag}>{tag}</span>
    <MatchEmblem type={match.type} size="0.9rem" />
    <h3>{matchKind(match).title}</h3>
    <p>{children}</p>
    <button type="button" className={styles.join} onClick={onOpen}>
      参与
    </button>
  </li>
)

/** All matches that run, taken together. It leads to them whether their figures are there or not. */
function Contest({ model }: { model: PkHomeModel }) {
  const { record, viewState } = useModel(model.totals)
  return (
    <>
      <button type="button" className={styles.contest} onClick={model.openAll}>
        <span className={styles.banner}>
          <span>
            <b>呼吸测试大赛</b>
            {record && <span>共{record.players}人参加</span>}
          </span>
          <Cup size="1.3rem" />
        </span>
        <span className={styles.pot}>
          {record && (
            <span>
              瓜分 <Bean /> <b>{record.beans}</b> 呼吸豆
            </span>
          )}
          <span className={styles.join}>参与有奖励</span>
        </span>
      </button>
      {viewState === 'error' && <TryAgain onClick={() => model.totals.load()} />}
    </>
  )
}

export default pageModule(PkHomeModel, PkHomePage)
