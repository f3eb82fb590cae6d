import { Check, Minus, Plus } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { userCenter } from '../../session/UserCenterModel'
import { ChoiceButton } from '../../ui/controls/buttons'
import { Bean } from '../../ui/emblems/Bean'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { beansText } from '../../ui/texts/beansText'
import { useModel } from '../../ui/useModel'
import { Festivity } from './Festivity'
import festive from './Festivity.module.css'
import { MatchEmblem } from './MatchEmblem'
import { matchKind } from './matchRecords'
import { PkMatchCreateModel } from './PkMatchCreateModel'
import styles from './PkMatchCreatePage.module.css'

function PkMatchCreatePage({ model }: { model: PkMatchCreateModel }) {
  return (
    <PageFrame title="发起赛事" bar="warm" onBack={() => model.back()}>
      <ViewStateBody model={model} onRetry={model.load}>
        {() => (
          <>
            <Balance />
            <div className={styles.sheet}>
              <Kinds model={model} />
              <Stake model={model} />
              <Durations model={model} />
              <button type="button" className={styles.create} onClick={model.create}>
                发起赛事
              </button>
              <Rules />
            </div>
          </>
        )}
      </ViewStateBody>
    </PageFrame>
  )
}

function Balance() {
  const { currentUser } = useModel(userCenter)
  return (
    <Festivity>
      <dl className={`${festive.plate} ${festive.figures}`}>
        <div>
          <dt>我的呼吸豆</dt>
          <dd>
            <Bean /> {currentUser ? beansText(currentUser.jifen) : '--'}
          </dd>
        </div>
      </dl>
    </Festivity>
  )
}

const types = [1, 2] as const

function Kinds({ model }: { model: PkMatchCreateModel }) {
  return (
    <section>
      <h2 className={festive.heading}>选择赛事模式</h2>
      <div className={styles.kinds}>
        {types.map((type) => (
          <button
            key={type}
            type="button"
            aria-pressed={type === model.type}
            onClick={() => model.chooseType(type)}
          >
            <MatchEmblem type={type} size="1.5rem" />
            {matchKind({ type }).title}
            {type === model.type && <Check className={styles.chosen} aria-hidden />}
          </button>
        ))}
      </div>
    </section>
  )
}

function Stake({ model }: { model: PkMatchCreateModel }) {
  return (
    <section>
      <h2 className={festive.heading}>设置参赛呼吸豆</h2>
      <fieldset className={styles.stake} aria-label="参赛呼吸豆">
        <button type="button" aria-label="减少" onClick={() => model.changeBet(-1)}>
          <Minus aria-hidden />
        </button>
        <output>
          <Bean /> +{model.bet}
        </output>
        <button type="button" aria-label="增加" onClick={() => model.changeBet(1)}>
          <Plus aria-hidden />
        </button>
      </fieldset>
    </section>
  )
}

/** There's nothing to choose from fewer than two. */
function Durations({ model }: { model: PkMatchCreateModel }) {
  const { pk_time_list } = model.config!
  if (pk_time_list.length < 2) return null
  return (
    <section>
      <h2 className={festive.heading}>选择赛事时间</h2>
      <div className={styles.durations}>
        {pk_time_list.map(({ value, title }, at) => (
          <ChoiceButton key={at} chosen={at === model.duration} onClick={() => model.chooseDuration(at)}>
            {value}
            {title}
          </ChoiceButton>
        ))}
      </div>
    </section>
  )
}

const Rules = () => (
  <section className={styles.rules}>
    <h2>赛事规则</h2>
    <h3>发起比赛</h3>
    <p>1.发起比赛需要设置一定数量的呼吸豆，比赛结束后排名靠前的将瓜分呼吸豆。</p>
    <p>2.比赛期内, 呼吸指标的值排名, 数值越高, 排名越靠前。</p>
    <h3>奖励分配</h3>
    <p>
      1.比赛结束后, 根据呼吸数据进行排名, 将瓜分奖池内呼吸豆。没有呼吸数据的无任何奖励, 呼吸豆将不会退还。
    </p>
    <p>2. 如果比赛参与人数小于等于 3人, 比赛结束后, 则呼吸豆全部归第一名所有。</p>
    <p>3. 如果比赛报名人数大于等于4人, 比赛结束后, 前3名将获得奖励。</p>
    <p>4. 如果所有参与人，比赛结束后，均无呼吸数据，将退还所有人参赛的呼吸豆。</p>
    <p>5. 所获奖励组成=排名奖励+发起者奖励或参与者奖励。</p>
  </section>
)

export default pageModule(PkMatchCreateModel, PkMatchCreatePage)
