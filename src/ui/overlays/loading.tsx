import { LoadingSpinner } from '../controls/LoadingSpinner'
import styles from './loading.module.css'
import { type Overlay, showModalDialog } from './overlay'

const GIVES_UP_AFTER = 60_000

export interface LoadingOptions {
  text?: string
  showText?: boolean
  /** Whether it gives up after a minute. */
  autoClose?: boolean
}

/** Covers the page while it waits. Whoever opens it closes it in a `finally`; `whileLoading` does both. */
export function showLoadingDialog({
  text = '加载中...',
  showText = false,
  autoClose = true,
}: LoadingOptions = {}): Overlay {
  const overlay = showModalDialog(
    () => (
      <div className={styles.box} role="alert" aria-label={text}>
        <LoadingSpinner />
        {showText && <p className={styles.text}>{text}</p>}
      </div>
    ),
    { barrierDismissible: false },
  )
  if (autoClose) {
    const timer = setTimeout(overlay.close, GIVES_UP_AFTER)
    overlay.closed.then(() => clearTimeout(timer))
  }
  return overlay
}

/** Keeps the loading box up for as long as the work takes, however it ends. */
export async function whileLoading<T>(
  work: Promise<T> | (() => Promise<T>),
  options?: LoadingOptions,
): Promise<T> {
  const overlay = showLoadingDialog(options)
  try {
    return await (typeof work === 'function' ? work() : work)
  } finally {
    overlay.close()
  }
}
