import { Clock, type LucideIcon, Pill, Wind } from 'lucide-react'
import { showSheet } from '../../../ui/overlays/showSheet'
import { phrases } from '../../../ui/phrases'
import { doseTexts } from '../medication/amounts'
import type { Medication } from './actionPlanRecords'
import styles from './openReliefFlowSheet.module.css'

interface Step {
  Icon: LucideIcon
  text: string
  /** How much of a medicine. */
  amounts?: string
  what: string
}

/** Shows the first hour of relief, to read along: twice the medicines, a rest, and another look at the peak flow. */
export const openReliefFlowSheet = (medications: readonly Medication[]) =>
  showSheet('症状加重时的流程', () => <ReliefFlowSheet medications={medications} />, {
    className: styles.sheet,
    hideTitle: true,
  })

function ReliefFlowSheet({ medications }: { medications: readonly Medication[] }) {
  const round: Step[] = [
    ...medications.map((medication) => ({
      Icon: Pill,
      text: medication.medication_name,
      amounts: doseTexts(medication).join(' '),
      what: '服药',
    })),
    { Icon: Clock, text: '等待20分钟', what: '开始' },
    { Icon: Wind, text: '您感觉好点了吗？点击再次测试PEF', what: '去测试' },
  ]
  return (
    <div className={styles.content}>
      <ol className={styles.steps}>
        {[...round, ...round].map(({ Icon, text, amounts, what }, at) => (
          <li key={at}>
            <Icon size={22} aria-hidden />
            <p className={styles.text}>
              {phrases(text)}
              {amounts && <small>{amounts}</small>}
            </p>
            <span>{what}</span>
          </li>
        ))}
      </ol>
      <p className={styles.guidance}>
        如病情需要使用快速缓解药物治疗时，第1小时每20分钟1次，1小时后按需使用；如每个小时内使用缓解药物超过一次，或症状进行性加重，或峰流速持续下降需立即就医！
      </p>
    </div>
  )
}
