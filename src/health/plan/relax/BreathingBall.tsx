import styles from './BreathingBall.module.css'
import { type BreathingStep, BreathPhase } from './breathingStep'

const phaseTexts = {
  [BreathPhase.stopped]: '',
  [BreathPhase.inhale]: '吸气',
  [BreathPhase.hold]: '屏气',
  [BreathPhase.exhale]: '呼气',
}

/** Grows and shrinks like the chest. The browser moves it by itself, however busy the app is. */
export function BreathingBall({ phase, countdown }: Pick<BreathingStep, 'phase' | 'countdown'>) {
  return (
    <div className={styles.ball} data-phase={phase}>
      <i />
      <i />
      <i />
      <i />
      <p>
        <strong>{countdown}</strong>
        <span role="status">{phaseTexts[phase]}</span>
      </p>
    </div>
  )
}
