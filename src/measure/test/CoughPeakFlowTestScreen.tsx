import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { ChartView, CoughAbilityGauge } from '../../ui/chart'
import { phrases } from '../../ui/phrases'
import { useModel } from '../../ui/useModel'
import styles from './CoughPeakFlowTestScreen.module.css'
import { CoughTestModel } from './CoughTestModel'

function CoughPeakFlowTestScreen({ model }: { model: CoughTestModel }) {
  const { chart, test, peakCoughFlow, instructionVisible } = useModel(model)
  return (
    <PageFrame title="咳嗽峰流速" onBack={() => model.close()}>
      <div className={styles.content}>
        <p className={styles.tries}>
          测3次取最佳值
          <span>
            剩余次数：<strong>{test.triesLeft}</strong>
          </span>
        </p>
        <output className={styles.value}>PCF={peakCoughFlow.toFixed(0)}L/min</output>
        <div className={styles.chart}>
          <ChartView chart={chart} label="咳嗽流速曲线" />
          <p
            className={styles.instruction}
            data-visible={instructionVisible}
            aria-hidden={!instructionVisible}
          >
            {phrases('深吸一口气，屏息3-5秒，进行2-3次短促有力咳嗽，咳嗽时收缩腹肌')}
          </p>
        </div>
        <CoughAbilityGauge value={peakCoughFlow} />
      </div>
    </PageFrame>
  )
}

export default pageModule(CoughTestModel, CoughPeakFlowTestScreen)
