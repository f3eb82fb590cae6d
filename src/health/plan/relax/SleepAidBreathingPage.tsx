import { Music, Repeat } from 'lucide-react'
import { pageModule } from '../../../app/navigation/Page'
import { phrases } from '../../../ui/phrases'
import { useModel } from '../../../ui/useModel'
import { BreathingBall } from './BreathingBall'
import { PlayButton } from './PlayButton'
import { MissingScene, RelaxationFrame } from './RelaxationFrame'
import frame from './RelaxationFrame.module.css'
import styles from './SleepAidBreathingPage.module.css'
import { SleepAidModel } from './SleepAidModel'

const difficultyNote = '*如果您觉得难度太高，可适当的减少屏气或呼气的时间'

function SleepAidBreathingPage({ model }: { model: SleepAidModel }) {
  const { left, step, scene, music } = useModel(model)
  return (
    <RelaxationFrame model={model}>
      <div className={styles.page}>
        <button type="button" className={frame.pill} onClick={() => model.chooseRepetitions()}>
          <Repeat size={18} aria-hidden />
          {left}次
        </button>
        <BreathingBall {...step} />
        {scene ? (
          <button type="button" className={frame.pill} onClick={() => model.chooseScene()}>
            <Music size={18} aria-hidden />
            {scene.name}
          </button>
        ) : (
          <MissingScene model={model} />
        )}
        <PlayButton playing={model.isRunning} onClick={() => model.toggle()} />
        <p className={styles.note}>
          {phrases(music === 'failed' ? '音乐没有播放，练习不受影响' : difficultyNote)}
        </p>
      </div>
    </RelaxationFrame>
  )
}

export default pageModule(SleepAidModel, SleepAidBreathingPage)
