import { Pause, Play } from 'lucide-react'
import styles from './RelaxationFrame.module.css'

/** Starts what the page is for, and lets it rest. */
export function PlayButton({ playing, onClick }: { playing: boolean; onClick: () => void }) {
  return (
    <button type="button" className={styles.play} aria-label={playing ? '暂停' : '开始'} onClick={onClick}>
      {playing ? <Pause size="0.6rem" fill="currentColor" /> : <Play size="0.6rem" fill="currentColor" />}
    </button>
  )
}
