import styles from './form.module.css'

export function Brand() {
  return (
    <div className={styles.brand}>
      <img src="/icons/icon.svg" alt="" />
      Ombrix
    </div>
  )
}
