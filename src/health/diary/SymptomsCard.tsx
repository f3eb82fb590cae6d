import type { AsthmaDiaryModel } from './AsthmaDiaryModel'
import { DiaryCard } from './DiaryCard'
import { LoadState } from './LoadState'
import styles from './SymptomsCard.module.css'

/** Groups of this type have no title. */
const UNTITLED = 1

const tones: Record<number, string> = { 2: 'orange', 3: 'orange', 4: 'red', 5: 'blue' }

/** What the patient can have, to tap. The back end alone knows what is selected then. */
export function SymptomsCard({ model }: { model: AsthmaDiaryModel }) {
  const { symptoms } = model
  return (
    <DiaryCard title="今日症状" recorded={symptoms.record?.isRecorded}>
      {symptoms.record?.groups.map(({ name, symptomtype: type, symptomtype_join: items }, at) => (
        <section key={at} className={styles.group} aria-label={name}>
          {type !== UNTITLED && <h3>{name}</h3>}
          {items.map((symptom, place) => (
            <button
              key={place}
              type="button"
              className={styles.symptom}
              aria-pressed={symptom.select !== 0}
              aria-busy={model.isTapped(symptom)}
              data-tone={tones[symptom.symptomtype ?? 0]}
              onClick={() => model.tapSymptom(symptom)}
            >
              {symptom.name}
            </button>
          ))}
        </section>
      ))}
      <LoadState parts={[symptoms]} onRetry={model.load} />
    </DiaryCard>
  )
}
