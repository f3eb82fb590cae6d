/*
 * Shows a bottom sheet with the steps to follow when symptoms get worse, built from the medicines
 * it is given. The opener passes the sheet's own close function to the component, whose close
 * button calls it. The steps are put together on rendering, and nothing is recorded or sent from
 * here.
 */
import { Clock, type LucideIcon, Pill, Wind, X } from 'lucide-react'
import { showModalDialog } from '../../../ui/overlays/overlay'
import { phrases } from '../../../ui/phrases'
import type { Medication } from '../records'
import { doseTexts } from './amounts'
import styles from './ReliefFlowSheet.module.css'

interface Step {
  Icon: LucideIcon
  /**
   * Goes through `phrases` when shown, unlike `amounts` and `what`.
   */
  text: string
  /** How much of a medicine. */
  amounts?: string
  what: string
}

/** The first hour of relief, to read along: twice the medicines, a rest, and another look at the peak flow. */
export const openReliefFlowSheet = (medications: readonly Medication[]) =>
  showModalDialog((sheet) => <ReliefFlowSheet medications={medications} onClose={sheet.close} />, {
    place: 'bottom',
  })

interface ReliefFlowSheetProps {
  medications: readonly Medication[]
  onClose: () => void
}

function ReliefFlowSheet({ medications, onClose }: ReliefFlowSheetProps) {
  // One round: a step for each medicine, then the wait, then the new measurement. The list below
  // shows it twice, so two medicines make 4 steps a round and 8 in all. The same objects come up
  // again in the second half, which is why the position serves as key. A medicine with neither
  // strength nor dose gets '' as `amounts`, and its small print is left out.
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
    <div className={styles.sheet} role="dialog" aria-modal aria-label="症状加重时的流程">
      <button type="button" className={styles.close} aria-label="关闭" onClick={onClose}>
        <X size={24} />
      </button>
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
    </div>
  )
}
