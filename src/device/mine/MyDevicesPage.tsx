import { PenLine, Settings } from 'lucide-react'
import { openPage } from '../../navigation/navigator'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton, BorderedButton } from '../../ui/controls/buttons'
import { SettingsGroup, SettingsRow } from '../../ui/controls/SettingsRow'
import { phrases } from '../../ui/phrases'
import { useModel } from '../../ui/useModel'
import { deviceManager } from '../DeviceManager'
import { DeviceAliasPage, DeviceSettingsPage, FirmwareUpdatePage, WifiSetupPage } from '../pages'
import { TrainerPicture } from '../pictures'
import { hasWifi, shownTrainer } from '../trainerModels'
import { MyDevicesModel } from './MyDevicesModel'
import styles from './mine.module.css'

function MyDevicesPage({ model }: { model: MyDevicesModel }) {
  const { firmware } = useModel(model)
  const deviceName = deviceManager.knownDeviceName()
  const { name, shape } = shownTrainer(deviceName, 'connected')
  return (
    <PageFrame title="已添加设备" onBack={() => model.back()}>
      <div className={styles.device}>
        <TrainerPicture shape={shape} className={styles.picture} />
        <div className={styles.names}>
          <strong>{phrases(name)}</strong>
          <span className={styles.deviceName}>{deviceName || '未连接'}</span>
        </div>
        <div className={styles.actions}>
          <button type="button" onClick={() => openPage(DeviceAliasPage)}>
            <PenLine size={18} aria-hidden />
            设置别名
          </button>
          <button type="button" onClick={() => openPage(DeviceSettingsPage)}>
            <Settings size={18} aria-hidden />
            设置
          </button>
        </div>
      </div>
      <div className={styles.newVersion}>
        {firmware && (
          <button type="button" onClick={() => openPage(FirmwareUpdatePage, firmware)}>
            {phrases('发现新版本，点击进行升级')}
          </button>
        )}
      </div>
      <div className={styles.button}>
        <AppButton onClick={() => model.disconnect()}>断开连接</AppButton>
      </div>
      {hasWifi(deviceName, 'connected') && (
        <SettingsGroup>
          <SettingsRow
            title="设备连接配置Wi-Fi"
            trailing={<BorderedButton onClick={() => openPage(WifiSetupPage)}>去配置</BorderedButton>}
          />
        </SettingsGroup>
      )}
    </PageFrame>
  )
}

export default pageModule(MyDevicesModel, MyDevicesPage)
