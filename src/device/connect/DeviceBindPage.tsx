import type { ReactNode } from 'react'
import { pageModule } from '../../app/navigation/Page'
import { LoadingSpinner } from '../../ui/controls/LoadingSpinner'
import { lookupText } from '../../ui/texts'
import { useModel } from '../../ui/useModel'
import { deviceManager } from '../DeviceManager'
import { BloodPressurePicture, OximeterPicture, TrainerPicture } from '../pictures'
import { BluetoothGate } from './BluetoothGate'
import styles from './connect.module.css'
import { DeviceBindModel, type MeterKind } from './DeviceBindModel'

function DeviceBindPage({ model }: { model: DeviceBindModel }) {
  useModel(model)
  const meterCard = (kind: MeterKind, title: string, picture: ReactNode) => (
    <DeviceCard
      title={title}
      picture={picture}
      connected={deviceManager.bleDeviceOfType(kind)}
      connecting={model.connecting === kind}
      deviceName={model.meterName(kind)}
      onClick={() => model.toggleMeter(kind)}
    />
  )
  return (
    <BluetoothGate title={lookupText('device_band')} onBack={() => model.back()}>
      <div className={styles.cards}>
        <DeviceCard
          title={lookupText('breatheEQ')}
          picture={<TrainerPicture shape="hand" className={styles.cardPicture} />}
          connected={deviceManager.bleDeviceOfType()}
          deviceName={deviceManager.knownDeviceName()}
          onClick={() => model.openTrainer()}
        />
        {meterCard('oxygen', lookupText('bloodOxygen'), <OximeterPicture className={styles.cardPicture} />)}
        {meterCard('bp', '血压仪', <BloodPressurePicture className={styles.cardPicture} />)}
      </div>
    </BluetoothGate>
  )
}

interface DeviceCardProps {
  title: string
  picture: ReactNode
  connected: boolean
  connecting?: boolean
  deviceName: string
  onClick: () => void
}

function DeviceCard({ title, picture, connected, connecting, deviceName, onClick }: DeviceCardProps) {
  return (
    <button type="button" className={styles.card} onClick={onClick}>
      {picture}
      <span className={styles.names}>
        <span>{title}</span>
        <span className={styles.deviceName}>{deviceName}</span>
      </span>
      {connecting ? (
        <LoadingSpinner size={28} />
      ) : (
        <span className={styles.status} data-connected={connected}>
          {lookupText(connected ? 'join' : 'nojoin')}
        </span>
      )}
    </button>
  )
}

export default pageModule(DeviceBindModel, DeviceBindPage)
