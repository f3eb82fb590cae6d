import { CircleQuestionMark, Volume2, VolumeX } from 'lucide-react'
import { isDevicePromptSoundOn } from '../../media/speech'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { lookupText } from '../../platform/texts'
import { ChartView } from '../../ui/chart'
import { useModel, useModelByFrame } from '../../ui/useModel'
import { LungTestModel } from './LungTestModel'
import styles from './LungTestScreen.module.css'

function LungTestScreen({ model }: { model: LungTestModel }) {
  const { kind, test, chart, isSeriesR } = useModel(model)
  const sound = isDevicePromptSoundOn()
  return (
    <PageFrame
      title={lookupText(kind === 1 ? 'xiqijiance' : 'huqijiance')}
      onBack={() => model.requestLungTestExit()}
      actions={
        <button
          type="button"
          aria-label="语音提示"
          aria-pressed={sound}
          onClick={() => model.togglePromptSound()}
        >
          {sound ? <Volume2 /> : <VolumeX />}
        </button>
      }
    >
      <div className={styles.page}>
        <section className={styles.pressure}>
          <output className={styles.value}>
            {(test.result.trials.at(-1)?.peakPressure ?? 0).toFixed(0)}
          </output>
          <button type="button" className={styles.label} onClick={() => model.showMaxPressureHelp()}>
            {kind === 1 ? '最大吸气压(MIP)' : '最大呼气压(MEP)'}
            <CircleQuestionMark size={18} aria-label="说明" />
          </button>
          <p className={styles.tries}>
            检测3次取最佳值
            {!isSeriesR && (
              <>
                ,
                <span>
                  剩余次数：<strong>{test.triesLeft}</strong>
                </span>
              </>
            )}
          </p>
        </section>
        <VolumeBar key={kind} model={model} />
        <div className={styles.chart}>
          <ChartView chart={chart} label="流速容积曲线" />
        </div>
      </div>
      {model.announcing && (
        <p className={styles.badge} role="status">
          {kind === 1 ? '开始吸' : '开始呼'}
          <br />
          气测试
        </p>
      )}
    </PageFrame>
  )
}

/** Redraws as the patient breathes, which the rest of the page needn't. */
function VolumeBar({ model }: { model: LungTestModel }) {
  const { kind, test, fullVolume, predicted, isSeriesR } = model
  const volume = useModelByFrame(test).volume * 1000
  const filled = fullVolume ? Math.min(1, Math.max(0, volume / fullVolume)) : 0
  const label = `${kind === 1 ? '吸' : '呼'}${isSeriesR ? '气肺活量(ml)' : '气量(ml)'}`
  return (
    <section className={styles.volume}>
      <p className={styles.label}>
        {label}
        <output className={styles.volumeValue} aria-label={label} aria-live="off">
          {Math.round(volume)}
        </output>
      </p>
      <div className={styles.track}>
        <div className={styles.filled} style={{ transform: `scaleX(${filled})` }} />
      </div>
      {isSeriesR && predicted && <p className={styles.predicted}>预计值{predicted.refFvc.toFixed(0)}</p>}
    </section>
  )
}

export default pageModule(LungTestModel, LungTestScreen)
