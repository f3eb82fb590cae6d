import { ChevronRight, Gift } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { userCenter } from '../../session/UserCenterModel'
import { PointsGoodsCard } from '../../shop'
import { Bean } from '../../ui/emblems/Bean'
import { beansText } from '../../ui/texts/beansText'
import { useModel } from '../../ui/useModel'
import { LuckyDraw } from '../prizes/LuckyDraw'
import { Loaded, MoreButton, Section } from '../shared/Section'
import { PointsCentreModel } from './PointsCentreModel'
import styles from './PointsCentrePage.module.css'
import { PointsTasks } from './PointsTasks'
import { SignIn } from './SignIn'

/** How many goods it shows. */
const FEATURED = 4

function PointsCentrePage({ model }: { model: PointsCentreModel }) {
  return (
    <PageFrame title="福利中心" bar="warm" onBack={() => model.back()}>
      <Balance model={model} />
      <div className={styles.sections}>
        <SignIn model={model.signIn} onRetry={model.retry} />
        <PointsTasks model={model.tasks} onRetry={model.retry} onMore={model.openCompletedTasks} />
        <LuckyDraw model={model.draw} onMore={model.openPool} />
        <FeaturedGoods model={model} />
      </div>
    </PageFrame>
  )
}

function Balance({ model }: { model: PointsCentreModel }) {
  const { currentUser } = useModel(userCenter)
  const { lucky_not_receive = 0 } = currentUser ?? {}
  return (
    <div className={styles.balance}>
      <div>
        <p className={styles.beans}>
          <Bean size="calc(0.9em * var(--text-scale))" /> {currentUser ? beansText(currentUser.jifen) : '--'}
        </p>
        <button type="button" className={styles.detail} onClick={model.openBeans}>
          呼吸豆明细
          <ChevronRight size={16} aria-hidden />
        </button>
      </div>
      <button type="button" className={styles.prizes} onClick={model.openPrizes}>
        <Gift size={18} aria-hidden />
        领取奖品
        {lucky_not_receive >= 1 && <span className={styles.waiting}>待领</span>}
      </button>
    </div>
  )
}

const FeaturedGoods = ({ model }: { model: PointsCentreModel }) => (
  <Section title="精选商品" aside={<MoreButton onClick={model.openGoods}>查看更多</MoreButton>}>
    <Loaded model={model.goods} onRetry={model.retry}>
      {(found) => (
        <ul className={styles.goods}>
          {found.slice(0, FEATURED).map((goods) => (
            <li key={goods.id}>
              <PointsGoodsCard goods={goods} />
            </li>
          ))}
        </ul>
      )}
    </Loaded>
  </Section>
)

export default pageModule(PointsCentreModel, PointsCentrePage)
