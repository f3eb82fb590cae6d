import { ProgressBar } from '../../ui/controls/ProgressBar'
import { useModel } from '../../ui/useModel'
import type { FirmwareUpdate } from './FirmwareUpdate'
import styles from './firmware.module.css'

export function FirmwareProgressPanel({ update }: { update: FirmwareUpdate }) {
  const { message, progress } = useModel(update)
  return (
    <div className={styles.panel} role="dialog" aria-label={message}>
      <p className={styles.message}>{message}</p>
      <ProgressBar percent={progress} name={message} flat />
      <p className={styles.percent}>{progress}%</p>
    </div>
  )
}
