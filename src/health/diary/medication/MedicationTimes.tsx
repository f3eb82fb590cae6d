import { Clock, Pill } from 'lucide-react'
import { pickTime } from '../../../ui/pickers/pickDate'
import { doseTime } from './Doses'
import styles from './MedicationTimes.module.css'
import { saveMedicationTaken } from './saveMedicationTaken'

interface MedicationTimesProps {
  records: readonly { readonly medicine_time: string }[]
  /** Written "yyyy-MM-dd". */
  day: string
}

/** When medicine was taken on a day for which there's no action plan. */
export function MedicationTimes({ records, day }: MedicationTimesProps) {
  const addTime = async () => {
    const [, start] = doseTime(day).split(' ')
    const time = await pickTime('用药时间', start)
    if (time) saveMedicationTaken(`${day} ${time}`, records.length)
  }
  return (
    <>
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
    </>
  )
}
