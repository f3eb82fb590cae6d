import type { ReactNode } from 'react'
import { pageModule } from '../../app/navigation/Page'
import { BorderedButton } from '../../ui/controls/buttons'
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
  const meterCard = (kind: MeterKind, title: string, picture: ReactNode) => {
    const connected = deviceManager.bleDeviceOfType(kind)
    return (
      <>
        <DeviceCard
          title={title}
          picture={picture}
          connected={connected}
          connecting={model.connecting === kind}
          deviceName={model.meterName(kind)}
          onClick={() => model.toggleMeter(kind)}
        />
        {model.canChoose && !connected && (
          <BorderedButton onClick={() => model.toggleMeter(kind, true)}>
            从浏览器的设备列表中选择{title}
          </BorderedButton>
        )}
      </>
    )
  }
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
