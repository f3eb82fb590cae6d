import type { DoctorProfile } from '../../session/records/DoctorProfile'
import { phrases } from '../../ui/phrases'
import { knownText } from '../../ui/texts/knownText'
import styles from './DoctorTitle.module.css'

/** Who a doctor is: the name, the department and the title, and below them the hospital. */
export function DoctorTitle({ doctor }: { doctor: DoctorProfile }) {
  const { departmentModel, positionModel, hospitalModel } = doctor
  return (
    <span className={styles.doctor}>
      <strong>{knownText(doctor.name)}</strong> <span>{departmentModel?.title}</span>{' '}
      <span>{positionModel?.title}</span>
      <span className={styles.hospital}>{phrases(hospitalModel?.name)}</span>
    </span>
  )
}

/** Stands at a doctor who sees nobody at present. */
export function StoppedMark({ doctor }: { doctor: DoctorProfile }) {
  return doctor.jiezhen === '1' ? null : <span className={styles.stopped}>停诊</span>
}
