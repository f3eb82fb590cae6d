/*
 * Draws a button that has only an icon, so its name is given to screen readers; it keeps no state
 * of its own.
 */
import { Pause, Play } from 'lucide-react'
import styles from './RelaxationFrame.module.css'

interface PlayButtonProps {
  /** What a tap does. */
  name: string
  /**
   * Shows the pause icon instead of the play icon. The name has to be changed along with it.
   */
  pauses?: boolean
  onClick: () => void
}

export function PlayButton({ name, pauses, onClick }: PlayButtonProps) {
  const Icon = pauses ? Pause : Play
  return (
    <button type="button" className={styles.play} aria-label={name} onClick={onClick}>
      <Icon size="0.6rem" fill="currentColor" />
    </button>
  )
}
