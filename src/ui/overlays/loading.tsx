import { GivenUp } from '../../platform/GivenUp'
import { LoadingSpinner } from '../controls/LoadingSpinner'
import styles from './loading.module.css'
import { type Overlay, showModalDialog } from './overlay'

const GIVES_UP_AFTER = 60_000
/** Until then a box stays out of sight. */
const APPEARS_AFTER = 200

/** When the user last saw one. */
let lastSeen = Number.NEGATIVE_INFINITY

export interface LoadingOptions {
  text?: string
  showText?: boolean
  /** Whether it gives up after a minute. */
  autoClose?: boolean
  /** Whether the back key takes it away. */
  allowBack?: boolean
  /** How many milliseconds `whileLoading` leaves it up after the work, lest a second tap undoes what was done. */
  lingers?: number
}

/** Covers the page while it waits. Whoever opens it closes it in a `finally`; `whileLoading` does both. */
export function showLoadingDialog({
  text = '加载中...',
  showText = false,
  autoClose = true,
  allowBack,
}: LoadingOptions = {}): Overlay {
  const opened = performance.now()
  // Where one request follows another, the boxes look like one.
  const goesOn = opened - lastSeen < 50
  const overlay = showModalDialog(
    () => (
      <div className={styles.box} role="alert" aria-label={text} data-at-once={goesOn}>
        <LoadingSpinner />
        {showText && <p className={styles.text}>{text}</p>}
      </div>
    ),
    { allowBack, barrierDismissible: false },
  )
  overlay.closed.then(() => {
    if (goesOn || performance.now() - opened > APPEARS_AFTER) lastSeen = performance.now()
  })
  if (autoClose) {
    const timer = setTimeout(overlay.close, GIVES_UP_AFTER)
    overlay.closed.then(() => clearTimeout(timer))
  }
  return overlay
}

/** For what can take a while to send. */
export const uploading: LoadingOptions = { text: '上传中...', showText: true }

/**
 * Keeps the loading box up for as long as the work takes, however it ends. When the user takes the box away, the work
 * goes on but `GivenUp` is thrown in place of its answer. So whatever must not be lost is stored by the work itself, and
 * whatever the user waits for, such as the next page, comes after it.
 */
export async function whileLoading<T>(
  work: Promise<T> | (() => Promise<T>),
  options?: LoadingOptions,
): Promise<T> {
  const overlay = showLoadingDialog(options)
  try {
    const answer = typeof work === 'function' ? work() : work
    const takenAway = overlay.closed.then(() => {
      throw new GivenUp()
    })
    return await Promise.race([answer, takenAway])
  } finally {
    if (options?.lingers) setTimeout(overlay.close, options.lingers)
    else overlay.close()
  }
}
