import { HeartPulse } from 'lucide-react'
import { useLayoutEffect, useRef, useSyncExternalStore } from 'react'
import { layerStack } from '../layers/LayerStack'
import { phrases } from '../phrases'
import styles from './ToastHost.module.css'
import { hideToast, pageDrawn, type Toast, toasts } from './toast'

export function ToastHost() {
  const toast = useSyncExternalStore(toasts.subscribe, toasts.current)
  const host = useRef<HTMLDivElement>(null)
  // A sheet or a question may come after the toast, which mustn't cover what there is to choose.
  useSyncExternalStore(layerStack.subscribe, () => layerStack.top)
  useLayoutEffect(() => {
    if (!toast) return
    const place = () => choosePlace(host.current!)
    place()
    return pageDrawn.subscribe(place)
  })
  return (
    <div className={styles.host} ref={host} role="status" data-alert={toast?.alert}>
      {toast?.text && <ToastView key={toast.id} {...toast} />}
    </div>
  )
}

function ToastView({ text, onTap, alert, colour }: Toast) {
  if (alert) {
    return (
      <div className={styles.alert}>
        <HeartPulse size="0.64rem" color={colour} aria-hidden />
        <p>{phrases(text)}</p>
      </div>
    )
  }
  if (!onTap) {
    return (
      <p className={styles.toast}>
        <span>{phrases(text)}</span>
      </p>
    )
  }
  const tap = () => {
    hideToast()
    onTap()
  }
  return (
    <button type="button" className={styles.toast} onClick={tap}>
      <span>{phrases(text)}</span>
    </button>
  )
}

/** Above the page's footer or tab bar, or at the top while a sheet lies open. An alarm leaves the middle to a dialog. */
function choosePlace(host: HTMLElement) {
  const bars = document.querySelectorAll(':is(footer, nav):not([data-covered] *, [data-closed] *)')
  const atBottom = Array.from(bars, (bar) => bar.getBoundingClientRect()).find(
    ({ bottom }) => bottom >= innerHeight,
  )
  host.style.setProperty('--bar-height', `${atBottom?.height ?? 0}px`)
  const overlay = document.querySelector<HTMLElement>('[data-place]:not([inert] *)')
  host.dataset.beside = overlay?.dataset.place ?? 'page'
}
