import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { lookupText } from '../../platform/texts'
import { StarRating } from '../../ui/controls/StarRating'
import { useModel, useModelByFrame } from '../../ui/useModel'
import { VitalsPanel } from '../vitals'
import { LiquidGauge } from './LiquidGauge'
import { TrainingRunModel } from './TrainingRunModel'
import styles from './TrainingRunScreen.module.css'

function TrainingRunScreen({ model }: { model: TrainingRunModel }) {
  const { inhaling, run, args } = useModel(model)
  const { lastBreath } = run
  return (
    <PageFrame
      title={lookupText(inhaling ? 'breatheInTrain' : 'breatheOutTrain')}
      onBack={() => model.back()}
    >
      <div className={styles.page}>
        <VolumeGauge model={model} />
        {args.trainType === 1 ? (
          <p className={styles.load}>
            自动模式 - 当前难度:
            <StarRating value={args.level} count={args.level} size={22} spacing={false} />
          </p>
        ) : (
          <p className={styles.load}>
            手动模式 - 当前阻抗:<strong>{args.level}cmH2O</strong>
          </p>
        )}
        <section className={styles.last}>
          <h2>{lookupText('upfirstRate')}</h2>
          <dl>
            <div>
              <dt>{lookupText(inhaling ? 'maxinbreathe' : 'maxoutbreathe')}（cmH2O）</dt>
              <dd>{(lastBreath?.peakPressure ?? 0).toFixed(0)}</dd>
            </div>
            <div>
              <dt>{lookupText(inhaling ? 'inBreathemeasure' : 'outBreathemeasure')}（L）</dt>
              <dd>{(lastBreath?.volume ?? 0).toFixed(3)}</dd>
            </div>
          </dl>
        </section>
        <VitalsPanel watch={model.vitals} />
      </div>
    </PageFrame>
  )
}

/** Redraws as the patient breathes, which the rest of the page needn't. */
function VolumeGauge({ model }: { model: TrainingRunModel }) {
  const { volume, remaining } = useModelByFrame(model.run)
  const { interruption } = model
  return (
    <LiquidGauge level={model.gauge}>
      <p className={styles.label}>{lookupText(model.inhaling ? 'allIn' : 'allOut')}</p>
      <p className={styles.volume}>
        {volume.toFixed(1)}
        <small>L</small>
      </p>
      <p className={styles.remaining} role="status">
        {interruption ? (
          <b>{interruption}</b>
        ) : (
          <>
            {lookupText('beleft')} <strong>{remaining}</strong>
          </>
        )}
      </p>
    </LiquidGauge>
  )
}

export default pageModule(TrainingRunModel, TrainingRunScreen)
