import { useSyncExternalStore } from 'react'
import styles from './ToastHost.module.css'
import { toasts } from './toast'

export function ToastHost() {
  const toast = useSyncExternalStore(toasts.subscribe, toasts.current)
  return (
    <div className={styles.host} role="status">
      {toast?.text && (
        <span key={toast.id} className={styles.toast}>
          {toast.text}
        </span>
      )}
    </div>
  )
}
