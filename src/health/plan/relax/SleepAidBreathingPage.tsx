/*
 * Leads through a set of breaths with a ball, a countdown and the music of a scene. All state
 * lives in SleepAidModel: its clock changes the step and the repetitions left, and each change
 * draws the page again. The taps go back to the model, which rests the exercise before a new
 * amount or scene takes effect.
 */
import { Music, Repeat } from 'lucide-react'
import { pageModule } from '../../../navigation/Page'
import { phrases } from '../../../ui/phrases'
import { useModel } from '../../../ui/useModel'
import { BreathingBall } from './BreathingBall'
import { PlayButton } from './PlayButton'
import { MissingScene, RelaxationFrame } from './RelaxationFrame'
import frame from './RelaxationFrame.module.css'
import styles from './SleepAidBreathingPage.module.css'
import { SleepAidModel } from './SleepAidModel'

function SleepAidBreathingPage({ model }: { model: SleepAidModel }) {
  // `left` counts the repetition that is under way, so it begins at the full set. `step` holds
  // just what the ball needs and is spread into it. `music` is watched only for a failure, since
  // the breathing goes by the clock and runs on without sound.
  const { left, step, scene, music } = useModel(model)
  return (
    <RelaxationFrame model={model}>
      <div className={styles.page}>
        <button type="button" className={frame.pill} onClick={() => model.chooseRepetitions()}>
          <Repeat size={18} aria-hidden />
          {left}次
        </button>
        <BreathingBall {...step} />
        {!scene && <MissingScene model={model} />}
        {scene?.picture && (
          <button type="button" className={frame.pill} onClick={() => model.chooseScene()}>
            <Music size={18} aria-hidden />
            {scene.name}
          </button>
        )}
        <PlayButton
          name={model.isRunning ? '暂停' : '开始'}
          pauses={model.isRunning}
          onClick={() => model.toggle()}
        />
        <p className={styles.note}>{phrases('*如果您觉得难度太高，可适当的减少屏气或呼气的时间')}</p>
        {music === 'failed' && (
          <p className={styles.note} role="status">
            {phrases('音乐没有播放，练习不受影响')}
          </p>
        )}
      </div>
    </RelaxationFrame>
  )
}

export default pageModule(SleepAidModel, SleepAidBreathingPage)
