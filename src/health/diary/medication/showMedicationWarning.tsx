import { untilRead } from '../../../navigation/untilRead'
import { phrases } from '../../../ui/phrases'
import type { Medication } from '../actionPlan/actionPlanRecords'
import { amountTexts } from './amounts'
import { Amounts } from './MedicationCard'
import styles from './medication.module.css'

/** Something is wrong: tells what, and what to take. In a family it must say who. */
export const showMedicationWarning = (text: string, medications: readonly Medication[], name?: string) =>
  untilRead({
    title: name,
    message: text,
    content: (
      <div className={styles.warning}>
        <p>{text}</p>
        {medications.map((medication, at) => (
          <section key={at} className={styles.medication}>
            <h3>{phrases(medication.medication_name)}</h3>
            <Amounts texts={amountTexts(medication)} />
          </section>
        ))}
      </div>
    ),
    confirmText: '我已知晓',
  })
