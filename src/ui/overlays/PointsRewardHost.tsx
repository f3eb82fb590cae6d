import { Bean } from '../emblems/Bean'
import { useModel } from '../useModel'
import styles from './PointsRewardHost.module.css'
import { pointsRewards } from './pointsReward'

export function PointsRewardHost() {
  const { current, version } = useModel(pointsRewards)
  if (!current) return null
  return (
    <div key={version} className={styles.reward} role="status">
      <Bean size={48} />
      <span className={styles.amount}>+{current.amount}呼吸豆</span>
      <span>{current.subtitle}</span>
    </div>
  )
}
