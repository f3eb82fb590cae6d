/*
 * Shows a volume as an arc around a dial, with the same number written in the middle. The
 * direction of breathing changes only the heading.
 */
import styles from './LastResultDial.module.css'

interface Props {
  /** The volume moved in the last training, in litres. */
  readonly litres: number
  readonly inhaling: boolean
}

/** A full turn of the dial. */
const fullLitres = 150

/**
 * With `pathLength` 1 the dash is the share of a full turn: 75 litres give 0.5, half the ring.
 * From 150 litres on the ring is full, and at zero no arc is drawn.
 */
export function LastResultDial({ litres, inhaling }: Props) {
  return (
    <svg viewBox="0 0 400 400" className={styles.dial}>
      <title>上次训练结果</title>
      <rect width="400" height="400" rx="180" fill="#eee" />
      <circle cx="200" cy="200" r="190" className={styles.rim} />
      <circle cx="200" cy="200" r="179" pathLength="360" className={styles.ticks} />
      {litres > 0 && (
        <circle
          cx="200"
          cy="200"
          r="161"
          pathLength="1"
          strokeDasharray={`${litres / fullLitres} 1`}
          className={styles.filled}
        />
      )}
      <g className={styles.texts}>
        <text x="200" y="100" fontSize="28">
          {inhaling ? '总吸气量' : '总呼气量'}
        </text>
        <text x="200" y="192" fontSize="54">
          {litres.toFixed(1)} L
        </text>
        <text x="200" y="294" fontSize="22">
          上次训练结果
        </text>
      </g>
    </svg>
  )
}
