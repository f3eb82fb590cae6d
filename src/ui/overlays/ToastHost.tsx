import { useSyncExternalStore } from 'react'
import styles from './ToastHost.module.css'
import { hideToast, type Toast, toasts } from './toast'

export function ToastHost() {
  const toast = useSyncExternalStore(toasts.subscribe, toasts.current)
  return (
    <div className={styles.host} role="status">
      {toast?.text && <ToastView key={toast.id} {...toast} />}
    </div>
  )
}

function ToastView({ text, onTap }: Toast) {
  if (!onTap) return <span className={styles.toast}>{text}</span>
  const tap = () => {
    hideToast()
    onTap()
  }
  return (
    <button type="button" className={styles.toast} onClick={tap}>
      {text}
    </button>
  )
}
