import { TriangleAlert } from 'lucide-react'
import { OutlinePillButton } from '../../../ui/controls/buttons'
import { phrases } from '../../../ui/phrases'
import type { Medication } from '../actionPlan/actionPlanRecords'
import { amountTexts } from './amounts'
import type { Doses } from './Doses'
import styles from './medication.module.css'
import { BEFORE_EXERCISE, treatPlanType, type Zone } from './zones'

interface MedicationCardProps {
  zone: Zone
  medication: Medication
  doses: Doses
}

/** A medicine of an action plan: how much of it, how many doses were taken, and the button for one more. */
export function MedicationCard({ zone, medication, doses }: MedicationCardProps) {
  const { medication_name: name, times } = medication
  const type = treatPlanType(zone, medication)
  const isBeforeExercise = type === BEFORE_EXERCISE
  return (
    <section className={styles.medication} aria-label={name} data-before-exercise={isBeforeExercise}>
      {isBeforeExercise && (
        <>
          <h3>运动前用药</h3>
          <p className={styles.note}>
            <TriangleAlert size={18} aria-hidden />
            注意：对运动诱发哮喘，可在运动前30分钟选择以下药物之一, 但如果反复出现运动后喘息，请及时就医。
          </p>
        </>
      )}
      <header>
        <h3>{phrases(name)}</h3>
        <OutlinePillButton onClick={() => doses.take(medication, type)}>用药</OutlinePillButton>
      </header>
      <p className={styles.times} data-taken={times !== 0}>
        已服药 {times}次
      </p>
      <Amounts texts={amountTexts(medication)} />
    </section>
  )
}

export function Amounts({ texts }: { texts: readonly string[] }) {
  return (
    <p className={styles.amounts}>
      {texts.map((text, at) => (
        <span key={at}>{text}</span>
      ))}
    </p>
  )
}
