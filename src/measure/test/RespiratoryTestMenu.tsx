import { Gauge, Wind } from 'lucide-react'
import type { ReactNode } from 'react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { lookupText } from '../../platform/texts'
import { InhalationIcon } from '../../ui/icons/InhalationIcon'
import { useModel } from '../../ui/useModel'
import styles from './RespiratoryTestMenu.module.css'
import { RespiratoryTestMenuModel } from './RespiratoryTestMenuModel'

function RespiratoryTestMenu({ model }: { model: RespiratoryTestMenuModel }) {
  const { half } = useModel(model)
  return (
    <PageFrame title={lookupText('breathTest')} bar="band" onBack={() => model.confirmLeaveTestMenu()}>
      <div className={styles.tests}>
        <TestTile
          icon={<InhalationIcon />}
          title={lookupText('xiqijiance')}
          instruction={lookupText('ceshishuomingxi')}
          isDone={half?.kind === 1}
          onStart={() => model.chooseLungTest(1)}
        />
        <TestTile
          icon={<Wind />}
          title={lookupText('huqijiance')}
          instruction={lookupText('ceshishuominghuqi')}
          isDone={half?.kind === 2}
          onStart={() => model.chooseLungTest(2)}
        />
        <TestTile
          icon={<Gauge />}
          title="咳嗽峰流速"
          instruction="深吸一口气，屏息3-5秒，进行2-3次短促有力咳嗽，咳嗽时收缩腹肌"
          onStart={() => model.chooseCoughPeakFlowTest()}
        />
      </div>
    </PageFrame>
  )
}

interface TileProps {
  icon: ReactNode
  title: string
  instruction: string
  isDone?: boolean
  onStart: () => void
}

function TestTile({ icon, title, instruction, isDone, onStart }: TileProps) {
  return (
    <button type="button" className={styles.tile} onClick={onStart}>
      <span className={styles.icon}>{icon}</span>
      <span className={styles.text}>
        <strong>{title}</strong>
        {instruction}
      </span>
      <span className={styles.start}>{lookupText('begintest')}</span>
      {isDone && <span className={styles.done}>已完成</span>}
    </button>
  )
}

export default pageModule(RespiratoryTestMenuModel, RespiratoryTestMenu)
