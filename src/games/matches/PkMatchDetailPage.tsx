import { CircleHelp } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { Bean } from '../../ui/emblems/Bean'
import { PullToRefresh } from '../../ui/lists/PullToRefresh'
import { phrases } from '../../ui/phrases'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import textIcon from '../../ui/textIcon.module.css'
import { useModel } from '../../ui/useModel'
import { showMatchMeaning } from '../rankings/showMatchMeaning'
import { ExplainedHead, PlaceTable } from '../shared/PlaceTable'
import { Festivity } from './Festivity'
import festive from './Festivity.module.css'
import { MatchEmblem } from './MatchEmblem'
import { isRunning, matchKind, type PkMatch, type PkPlayer } from './matchRecords'
import { PkMatchDetailModel } from './PkMatchDetailModel'
import styles from './PkMatchDetailPage.module.css'
import { remainingTimeText } from './remainingTimeText'
import { showMatchRules } from './showMatchRules'

function PkMatchDetailPage({ model }: { model: PkMatchDetailModel }) {
  const { match } = model
  const { record } = useModel(match)
  return (
    <PageFrame
      title={record ? matchKind(record).title : '呼吸赛事'}
      bar="warm"
      ownScroll
      onBack={() => model.back()}
      actions={
        <button type="button" onClick={showMatchRules}>
          <span>
            <CircleHelp className={textIcon.icon} aria-hidden /> 赛事规则
          </span>
        </button>
      }
    >
      <ViewStateBody model={match} onRetry={() => match.load()}>
        {() => (
          <PullToRefresh onRefresh={() => match.refresh()} topColor="var(--warm-gradient)">
            <Pot match={record!} />
            <div className={festive.sheet}>
              {isRunning(record!) ? <Running model={model} match={record!} /> : <Over />}
              <div className={styles.ranking}>
                <Ranking match={record!} />
              </div>
            </div>
          </PullToRefresh>
        )}
      </ViewStateBody>
    </PageFrame>
  )
}

const Pot = ({ match: { type, count, bet = 0, max_players = 0 } }: { match: PkMatch }) => (
  <Festivity>
    <div className={festive.plate}>
      <MatchEmblem type={type} size="1.5rem" />
      <dl className={festive.figures}>
        <dt>奖池</dt>
        <dd>
          <Bean /> {count * bet}
        </dd>
      </dl>
      <p className={styles.players}>
        参与人数{count}/{max_players}
      </p>
    </div>
  </Festivity>
)

const Running = ({ model, match }: { model: PkMatchDetailModel; match: PkMatch }) => (
  <section className={styles.state}>
    <button type="button" className={styles.act} onClick={match.is_join === 1 ? model.takeTest : model.join}>
      {match.is_join === 1 ? '进行呼吸测试' : '立即参加比赛'}
    </button>
    <p>{phrases('活动进行中，快去呼吸测试赢呼吸币')}</p>
    <TimeLeft model={model.timeLeft} />
  </section>
)

function TimeLeft({ model }: { model: PkMatchDetailModel['timeLeft'] }) {
  const { seconds } = useModel(model)
  return (
    <p className={styles.time} role="timer">
      {phrases(`剩余时间：${remainingTimeText(seconds)}`)}
    </p>
  )
}

const Over = () => (
  <section className={styles.state}>
    <p className={styles.over}>活动结束</p>
    <p>{phrases('如出现结果一致的情况，按参与的先后顺序进行排名')}</p>
  </section>
)

function Ranking({ match }: { match: PkMatch }) {
  const row = ({ user_id, user, best_time, best_score, reward }: PkPlayer, at: number) => ({
    key: user_id ?? at,
    user,
    below: best_time,
    cells: [best_score === '0' ? '暂无数据' : best_score, reward ?? '--'],
  })
  const indicator = (
    <ExplainedHead title={matchKind(match).figure} onExplain={() => showMatchMeaning(match)} />
  )
  return (
    <PlaceTable head={['名次', '昵称', indicator, '奖励(呼吸豆)']} rows={(match.player ?? []).map(row)} />
  )
}

export default pageModule(PkMatchDetailModel, PkMatchDetailPage)
