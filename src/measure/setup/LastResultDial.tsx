import styles from './LastResultDial.module.css'

interface Props {
  /** The volume moved in the last training; nothing where there was none. */
  readonly litres?: number
  readonly inhaling: boolean
}

/** A full turn of the dial. */
const fullLitres = 150

export function LastResultDial({ litres, inhaling }: Props) {
  return (
    <div className={styles.dial}>
      <svg viewBox="0 0 400 400" aria-hidden>
        <circle cx="200" cy="200" r="190" className={styles.rim} />
        <circle cx="200" cy="200" r="179" pathLength="360" className={styles.ticks} />
        {litres !== undefined && (
          <circle
            cx="200"
            cy="200"
            r="161"
            pathLength="1"
            strokeDasharray={`${litres / fullLitres} 1`}
            className={styles.filled}
          />
        )}
      </svg>
      <p className={styles.texts}>
        {inhaling ? '总吸气量' : '总呼气量'}
        <strong>{litres?.toFixed(1) ?? '--'} L</strong>
        上次训练结果
      </p>
    </div>
  )
}
