import { X } from 'lucide-react'
import type { ReactNode } from 'react'
import { phrases } from '../phrases'
import { type Overlay, showModalDialog } from './overlay'
import styles from './showSheet.module.css'

interface SheetOptions {
  /** What it looks like beyond what all sheets share. It scrolls as a whole unless a part of it does. */
  className?: string
  /** The title is only for screen readers. */
  hideTitle?: boolean
  /** It's left by something else than a cross. */
  hideClose?: boolean
  barrierDismissible?: boolean
}

/** Shows a sheet that comes from below. */
export function showSheet<T = void>(
  title: string,
  draw: (sheet: Overlay<T>) => ReactNode,
  { className = '', hideTitle, hideClose, barrierDismissible }: SheetOptions = {},
): Overlay<T> {
  return showModalDialog<T>(
    (sheet) => (
      <div className={`${styles.sheet} ${className}`} role="dialog" aria-modal aria-label={title}>
        {!hideTitle && <h2 className={styles.title}>{phrases(title)}</h2>}
        {!hideClose && (
          <button type="button" className={styles.close} aria-label="关闭" onClick={() => sheet.close()}>
            <X size={24} aria-hidden />
          </button>
        )}
        {draw(sheet)}
      </div>
    ),
    { barrierDismissible, place: 'bottom' },
  )
}
