import type { CSSProperties } from 'react'
import { BorgCard, borgBand } from '../../../measure/borg'
import { PageModel, pageModule } from '../../../navigation/Page'
import { PageFrame } from '../../../navigation/PageFrame'
import { phrases } from '../../../ui/phrases'
import { completionRate, minuteSecondText } from '../exerciseFigures'
import type { RatedExercise } from '../pages'
import { HeartRateChart } from './HeartRateChart'
import { StatTile } from './StatTile'
import styles from './TrainingCompletePage.module.css'

/** By the stars that the exercise has got. */
const advice = {
  3: '您可以适当加快频率、加大动作幅度以期达到更好的训练效果，继续加油哦！',
  2: '您能较好地适应当前难度，请继续坚持训练！',
  1: '您可以适当减缓动作，不要太累哦！',
}

class TrainingCompleteModel extends PageModel<RatedExercise> {}

function TrainingCompletePage({ model }: { model: TrainingCompleteModel }) {
  const { borgScore, totalSeconds, effectiveSeconds, targetMinutes, points } = model.args
  const { heartRateLow, heartRateHigh } = model.args
  const { oxygen_heartbeat: samples = [], avgHeartRate = 0, maxHeartRate = 0 } = points
  const effectiveTime = minuteSecondText(effectiveSeconds)
  return (
    <PageFrame title="完成训练" onBack={() => model.back()}>
      <div className={styles.page}>
        <BorgCard score={borgScore} advice={advice[borgBand(borgScore).stars]} />
        <section>
          <h2 className={styles.heading}>今日目标完成率</h2>
          <Completion rate={completionRate(effectiveSeconds, targetMinutes)} />
          <dl className={styles.times}>
            <div>
              <dt>今日有效运动时长</dt>
              <dd>{effectiveTime}</dd>
            </div>
            <div>
              <dt>目标时间</dt>
              <dd>{minuteSecondText(targetMinutes * 60)}</dd>
            </div>
          </dl>
        </section>
        <section>
          <h2 className={styles.heading}>有效运动时长</h2>
          <p className={styles.note}>{phrases('运动有效时长仅在您使用血氧仪且运动达到目标心率时被记录')}</p>
          <p className={styles.effective}>{effectiveTime}</p>
          <div className={styles.tiles}>
            <StatTile label="总运动时长" value={minuteSecondText(totalSeconds)} />
            <StatTile label="平均心率" value={Math.round(avgHeartRate) || '--'} />
            <StatTile label="最大心率" value={maxHeartRate || '--'} />
          </div>
        </section>
        <HeartRateChart samples={samples} lower={heartRateLow} upper={heartRateHigh} />
      </div>
    </PageFrame>
  )
}

/** A bar, and above its end a bubble that says how full it is. */
function Completion({ rate }: { rate: number }) {
  return (
    <div className={styles.completion} style={{ '--rate': `${rate * 100}%` } as CSSProperties}>
      <strong>{(rate * 100).toFixed(1)}%</strong>
      <div aria-hidden />
    </div>
  )
}

export default pageModule(TrainingCompleteModel, TrainingCompletePage)
