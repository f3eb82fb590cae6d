import type { ReactNode } from 'react'
import { phrases } from '../../ui/phrases'
import styles from './connect.module.css'

interface DeviceButtonProps {
  picture: ReactNode
  name: string
  /** What stands on the device itself. */
  deviceName: string
  connected: boolean
  status: ReactNode
  onClick: () => void
}

export function DeviceButton({ picture, name, deviceName, connected, status, onClick }: DeviceButtonProps) {
  return (
    <button type="button" className={styles.device} onClick={onClick}>
      {picture}
      <span className={styles.texts}>
        <span className={styles.names}>
          <span>{phrases(name)}</span>
          <span className={styles.deviceName}>{deviceName}</span>
        </span>
        <span className={styles.status} data-connected={connected}>
          {status}
        </span>
      </span>
    </button>
  )
}
