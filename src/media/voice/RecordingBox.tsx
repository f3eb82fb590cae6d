import { Mic, Undo2 } from 'lucide-react'
import type { CSSProperties } from 'react'
import styles from './voice.module.css'

interface RecordingBoxProps {
  hint: string
  /** From 0 to 1. */
  loudness?: number
  isCancelling?: boolean
}

/** Lies over the page while somebody speaks, and lets every touch through. */
export function RecordingBox({ hint, loudness, isCancelling }: RecordingBoxProps) {
  return (
    <div className={styles.recording} role="status">
      <div>
        <span className={styles.picture} aria-hidden>
          {isCancelling ? <Undo2 size={56} /> : <Mic size={56} />}
          {loudness !== undefined && !isCancelling && (
            <span className={styles.loudness} style={{ '--loudness': loudness } as CSSProperties} />
          )}
        </span>
        {hint}
      </div>
    </div>
  )
}
