import { HeartPulse } from 'lucide-react'
import { useSyncExternalStore } from 'react'
import styles from './ToastHost.module.css'
import { hideToast, type Toast, toasts } from './toast'

export function ToastHost() {
  const toast = useSyncExternalStore(toasts.subscribe, toasts.current)
  return (
    <div className={styles.host} role="status" data-alert={toast?.alert}>
      {toast?.text && <ToastView key={toast.id} {...toast} />}
    </div>
  )
}

function ToastView({ text, onTap, alert }: Toast) {
  if (alert) {
    return (
      <div className={styles.alert}>
        <HeartPulse size="0.64rem" aria-hidden />
        <p>{text}</p>
      </div>
    )
  }
  if (!onTap) {
    return (
      <span className={styles.toast} ref={choosePlace}>
        {text}
      </span>
    )
  }
  const tap = () => {
    hideToast()
    onTap()
  }
  return (
    <button type="button" className={styles.toast} ref={choosePlace} onClick={tap}>
      {text}
    </button>
  )
}

/** A toast appears above the page's footer or tab bar, or at the top while a sheet lies open, and stays there. */
function choosePlace(toast: HTMLElement | null) {
  const host = toast?.parentElement
  if (!host) return
  const bars = document.querySelectorAll(':is(footer, nav):not([data-covered] *, [data-closed] *)')
  const atBottom = Array.from(bars, (bar) => bar.getBoundingClientRect()).find(
    ({ bottom }) => bottom >= innerHeight,
  )
  host.style.setProperty('--bar-height', `${atBottom?.height ?? 0}px`)
  host.toggleAttribute('data-high', document.querySelector('[data-place="bottom"]:not([inert] *)') !== null)
}
