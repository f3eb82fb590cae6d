import { Clock, Pill } from 'lucide-react'
import styles from './MedicationTimes.module.css'

interface MedicationTimesProps {
  records: readonly { readonly medicine_time: string }[]
  onAdd: () => void
}

/** When medicine was taken on a day for which there's no action plan. */
export function MedicationTimes({ records, onAdd }: MedicationTimesProps) {
  return (
    <>
      {records.map(({ medicine_time }, at) => (
        <p key={at} className={styles.time}>
          <Pill size={22} aria-hidden />
          <span>用药时间</span>
          <strong>{medicine_time}</strong>
        </p>
      ))}
      <button type="button" className={styles.addTime} onClick={onAdd}>
        <Clock size={20} aria-hidden />
        录入用药时间
      </button>
    </>
  )
}
