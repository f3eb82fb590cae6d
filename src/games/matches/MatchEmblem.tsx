import styles from './MatchEmblem.module.css'

const PETALS = 14

/** A rosette: as many petals as fit around the medal. */
const petals = Array.from({ length: PETALS }, (_, at) => {
  const angle = (2 * Math.PI * at) / PETALS
  return { cx: 32 + 22 * Math.cos(angle), cy: 32 + 22 * Math.sin(angle) }
})

interface MatchEmblemProps {
  /** 1 lungs on gold; all others on red, with the muscle that draws the breath in. */
  type?: number
  /** Its colours are gone once the match is over. */
  isOver?: boolean
  size: string
}

/** What a match is about. */
export function MatchEmblem({ type, isOver, size }: MatchEmblemProps) {
  const isForVolume = type === 1
  return (
    <svg
      className={styles.emblem}
      data-kind={isOver ? 'over' : isForVolume ? 'volume' : 'muscle'}
      viewBox="0 0 64 64"
      width={size}
      height={size}
      aria-hidden
    >
      <g className={styles.edge}>
        {petals.map((petal, at) => (
          <circle key={at} {...petal} r="7.500" />
        ))}
      </g>
      <circle className={styles.rim} cx="32" cy="32" r="23" />
      <circle className={styles.face} cx="32" cy="32" r="20" />
      <path className={styles.shine} d="M15 30a17.500 17.500 0 0 1 12-14.500" />
      <g className={styles.lungs} transform={isForVolume ? undefined : 'translate(5.100 2) scale(.84)'}>
        <path d="M29 24c-6 1-11 11-11 19 0 4.500 3.500 4.500 7 2.800 3-1.400 5-2.300 5-5.300V25c0-.7-.3-1.100-1-1ZM35 24c6 1 11 11 11 19 0 4.500-3.500 4.500-7 2.800-3-1.400-5-2.300-5-5.300V25c0-.7.3-1.100 1-1Z" />
        <path className={styles.windpipe} d="M32 16v10l-5.500 6M32 26l5.500 6" />
      </g>
      {!isForVolume && <path className={styles.muscle} d="M18 45.500c5-5.500 23-5.500 28 0" />}
    </svg>
  )
}
