import logo from '../../ui/images/logo.svg'
import styles from './form.module.css'

export function Brand() {
  return (
    <div className={styles.brand}>
      <img src={logo} alt="" />
      Ombrix
    </div>
  )
}
