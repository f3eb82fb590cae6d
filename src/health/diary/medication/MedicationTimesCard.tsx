import { Clock, Pill } from 'lucide-react'
import { pickTime } from '../../../ui/pickers/pickDate'
import { DiaryCard } from '../DiaryCard'
import { doseTime } from './Doses'
import styles from './MedicationTimesCard.module.css'
import { saveMedicationTaken } from './saveMedicationTaken'

interface MedicationTimesCardProps {
  records: readonly { readonly medicine_time: string }[]
  /** Written "yyyy-MM-dd". */
  day: string
  onSaved: () => unknown
}

/** When medicine was taken on a day for which there's no action plan. */
export function MedicationTimesCard({ records, day, onSaved }: MedicationTimesCardProps) {
  const addTime = async () => {
    const [, start] = doseTime(day).split(' ')
    const time = await pickTime('用药时间', start)
    if (time && (await saveMedicationTaken(`${day} ${time}`))) onSaved()
  }
  return (
    <DiaryCard title="用药记录" recorded={records.length > 0}>
      {records.map(({ medicine_time }, at) => (
        <p key={at} className={styles.time}>
          <Pill size={22} aria-hidden />
          <span>用药时间</span>
          <strong>{medicine_time}</strong>
        </p>
      ))}
      <button type="button" className={styles.addTime} onClick={addTime}>
        <Clock size={20} aria-hidden />
        录入用药时间
      </button>
    </DiaryCard>
  )
}
