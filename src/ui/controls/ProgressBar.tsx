import styles from './ProgressBar.module.css'

/** As wide as its place. `name` says to screen readers what goes on. */
export function ProgressBar({ percent, name }: { percent: number; name: string }) {
  return <progress className={styles.bar} value={percent} max={100} aria-label={name} />
}
