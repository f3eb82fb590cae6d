import { useModel } from '../../ui/useModel'
import type { FirmwareUpdate } from './FirmwareUpdate'
import styles from './firmware.module.css'

export function FirmwareProgressPanel({ update }: { update: FirmwareUpdate }) {
  const { message, progress } = useModel(update)
  return (
    <div className={styles.panel} role="dialog" aria-label={message}>
      <p className={styles.message}>{message}</p>
      <progress className={styles.bar} value={progress} max={100} aria-label={message} />
      <p className={styles.percent}>{progress}%</p>
    </div>
  )
}
