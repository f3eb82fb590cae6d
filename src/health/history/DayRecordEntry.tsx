import { ChevronRight, CircleQuestionMark, createLucideIcon, Gauge, Wind } from 'lucide-react'
import type { ComponentType } from 'react'
import { TrainModel } from '../../measure/breath'
import type { PatientProfile } from '../../session/PatientProfile'
import { InhalationIcon } from '../../ui/icons/InhalationIcon'
import { Inhaler } from '../../ui/icons/Inhaler'
import { type DayRecord, namesReport, openDayRecord } from './DayRecord'
import styles from './DayRecordEntry.module.css'

/** The curve of a lung-function test, drawn like the icons beside it. */
const FlowCurve = createLucideIcon('FlowCurve', [
  ['path', { d: 'M3 3v18h18', key: 'axes' }],
  ['path', { d: 'M3 21C5 8 6.5 5 8 5c3 0 5 11 12 13', key: 'curve' }],
])

type Look = readonly [title: string, Icon: ComponentType, tone: string]

const test: Look = ['测试报告', FlowCurve, 'blue']

const looks: Record<number, Look> = {
  [TrainModel.inhaleTest]: test,
  [TrainModel.exhaleTest]: test,
  [TrainModel.inhaleTraining]: ['吸气训练', InhalationIcon, 'green'],
  [TrainModel.exhaleTraining]: ['呼气训练', Wind, 'violet'],
  [TrainModel.vibration]: ['振动正压通气', Wind, 'violet'],
  [TrainModel.inhalerAssessment]: ['吸入给药评估', Inhaler, 'orange'],
  [TrainModel.inhalerTraining]: ['吸入给药训练', Inhaler, 'green'],
  [TrainModel.coughPeakFlow]: ['咳嗽峰流速', Gauge, 'orange'],
}
const unknown: Look = ['未知类型', CircleQuestionMark, 'grey']

/** What a person did in a day: a row that leads to its report. */
export function DayRecordEntry({ record, person }: { record: DayRecord; person: PatientProfile }) {
  const look = looks[record.train_model]
  const [title, Icon, tone] = look ?? unknown
  const opens = look && namesReport(record)
  return (
    <button
      type="button"
      className={styles.entry}
      disabled={!opens}
      onClick={() => openDayRecord(record, person)}
    >
      <span className={styles.icon} data-tone={tone}>
        <Icon />
      </span>
      <span className={styles.text}>
        {title}
        <small>{record.time}</small>
      </span>
      {opens && <ChevronRight className={styles.chevron} />}
    </button>
  )
}
