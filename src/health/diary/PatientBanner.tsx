import { UserRound } from 'lucide-react'
import { patients } from '../../session/patients'
import { useModel } from '../../ui/useModel'
import { patientFacts } from '../patientFacts'
import styles from './PatientBanner.module.css'

/** Whose diary or plan it is. It goes on below a blue title bar. */
export function PatientBanner() {
  const { current } = useModel(patients)
  if (!current) return null
  return (
    <div className={styles.banner}>
      <span className={styles.portrait}>
        <UserRound size={26} aria-hidden />
      </span>
      <strong>{patients.nameOf(current)}</strong>
      <span>{patientFacts(current).join('/')}</span>
    </div>
  )
}
