import { UserRound } from 'lucide-react'
import { currentPatient, measuredPersons } from '../../session/measuredPersons'
import { useModel } from '../../ui/useModel'
import styles from './PatientBanner.module.css'

/** Whose diary or plan it is. It goes on below a blue title bar. */
export function PatientBanner() {
  const { current } = useModel(measuredPersons)
  if (!current) return null
  const { age, height, weight } = currentPatient()!
  const facts = [
    [age, '岁'],
    [height, 'cm'],
    [weight, 'kg'],
  ].filter(([value]) => value !== undefined)
  return (
    <div className={styles.banner}>
      <span className={styles.portrait}>
        <UserRound size={26} aria-hidden />
      </span>
      <strong>{measuredPersons.nameOf(current)}</strong>
      <span>{facts.map((fact) => fact.join('')).join('/')}</span>
    </div>
  )
}
