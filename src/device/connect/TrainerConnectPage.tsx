import { Search } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import type { Peripheral } from '../../platform/bluetooth'
import { lookupText } from '../../platform/texts'
import { BorderedButton } from '../../ui/controls/buttons'
import { useModel } from '../../ui/useModel'
import { TrainerPicture } from '../pictures'
import { shownTrainer } from '../trainerModels'
import { BluetoothGate } from './BluetoothGate'
import styles from './connect.module.css'
import { DeviceButton } from './DeviceButton'
import { TrainerConnectModel } from './TrainerConnectModel'

function TrainerConnectPage({ model }: { model: TrainerConnectModel }) {
  const { devices, scanning, canScan, canChoose } = useModel(model)
  return (
    <BluetoothGate title={lookupText('device_band')} onBack={() => model.back()}>
      <div className={styles.page}>
        <button
          type="button"
          className={styles.search}
          data-scanning={scanning}
          onClick={() => model.search()}
        >
          <Search size={20} aria-hidden />
          {scanning ? `${lookupText('search_now')}......` : lookupText('seach_device')}
        </button>
        {canScan && canChoose && (
          <BorderedButton className={styles.choose} onClick={() => model.choose()}>
            从浏览器的设备列表中选择
          </BorderedButton>
        )}
        <h2 className={styles.heading}>{lookupText('help_you')}</h2>
        <ul className={styles.list}>
          {devices.map((device) => (
            <li key={device.id}>
              <TrainerRow device={device} model={model} />
            </li>
          ))}
        </ul>
        {!canScan && (
          <p className={styles.hint}>
            列表中没有您的设备时，请在手机快捷设置中打开蓝牙和位置服务，并允许 Chrome 使用“附近设备”。
          </p>
        )}
        <p className={styles.help}>
          无法连接设备？
          <button type="button" onClick={() => model.openHelp()}>
            点击获取帮助
          </button>
        </p>
      </div>
    </BluetoothGate>
  )
}

function TrainerRow({ device, model }: { device: Peripheral; model: TrainerConnectModel }) {
  const { name, shape } = shownTrainer(device.name, 'search')
  const { connected } = device
  return (
    <DeviceButton
      picture={<TrainerPicture shape={shape} className={styles.picture} />}
      name={name}
      deviceName={device.name}
      connected={connected}
      status={device === model.selected ? lookupText('band_now') : connected ? '已连接' : '未连接'}
      onClick={() => model.connect(device)}
    />
  )
}

export default pageModule(TrainerConnectModel, TrainerConnectPage)
