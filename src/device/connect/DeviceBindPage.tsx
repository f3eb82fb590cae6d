import type { ReactNode } from 'react'
import { pageModule } from '../../navigation/Page'
import { lookupText } from '../../platform/texts'
import { BorderedButton } from '../../ui/controls/buttons'
import { LoadingSpinner } from '../../ui/controls/LoadingSpinner'
import { useModel } from '../../ui/useModel'
import type { MeterKind } from '../BluetoothType'
import { deviceManager } from '../DeviceManager'
import { BloodPressurePicture, OximeterPicture, TrainerPicture } from '../pictures'
import { BluetoothGate } from './BluetoothGate'
import styles from './connect.module.css'
import { DeviceBindModel } from './DeviceBindModel'
import { DeviceButton } from './DeviceButton'

const statusText = (connected: boolean) => lookupText(connected ? 'join' : 'nojoin')

function DeviceBindPage({ model }: { model: DeviceBindModel }) {
  useModel(model)
  const hasTrainer = deviceManager.bleDeviceOfType()
  const meterCard = (kind: MeterKind, name: string, picture: ReactNode) => {
    const connected = deviceManager.bleDeviceOfType(kind)
    return (
      <li className={styles.card}>
        <DeviceButton
          picture={picture}
          name={name}
          deviceName={model.meterName(kind)}
          connected={connected}
          status={model.connecting === kind ? <LoadingSpinner size={28} /> : statusText(connected)}
          onClick={() => model.toggleMeter(kind)}
        />
        {model.canChoose && !connected && (
          <BorderedButton className={styles.choose} onClick={() => model.toggleMeter(kind, true)}>
            从浏览器的设备列表中选择
          </BorderedButton>
        )}
      </li>
    )
  }
  return (
    <BluetoothGate title={lookupText('device_band')} onBack={() => model.back()}>
      <ul className={styles.cards}>
        <li className={styles.card}>
          <DeviceButton
            picture={<TrainerPicture shape="hand" className={styles.cardPicture} />}
            name={lookupText('breatheEQ')}
            deviceName={deviceManager.knownDeviceName()}
            connected={hasTrainer}
            status={statusText(hasTrainer)}
            onClick={() => model.openTrainer()}
          />
        </li>
        {meterCard('oxygen', lookupText('bloodOxygen'), <OximeterPicture className={styles.cardPicture} />)}
        {meterCard('bp', '血压仪', <BloodPressurePicture className={styles.cardPicture} />)}
      </ul>
    </BluetoothGate>
  )
}

export default pageModule(DeviceBindModel, DeviceBindPage)
