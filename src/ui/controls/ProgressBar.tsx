import styles from './ProgressBar.module.css'

interface ProgressBarProps {
  percent: number
  /** Says to screen readers what goes on. */
  name: string
  /** Without rounded ends, for what the user waits for. */
  flat?: boolean
}

/** As wide as its place. */
export function ProgressBar({ percent, name, flat }: ProgressBarProps) {
  return <progress className={styles.bar} data-flat={flat} value={percent} max={100} aria-label={name} />
}
