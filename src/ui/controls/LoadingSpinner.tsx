import styles from './LoadingSpinner.module.css'

export function LoadingSpinner({ size = 50 }: { size?: number }) {
  return <span className={styles.spinner} style={{ width: size, height: size }} aria-hidden />
}
