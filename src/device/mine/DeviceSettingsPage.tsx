import { openPage } from '../../navigation/navigator'
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { homeState } from '../../session/HomeViewModel'
import { SettingsGroup, SettingsRow } from '../../ui/controls/SettingsRow'
import { useModel } from '../../ui/useModel'
import { deviceManager } from '../DeviceManager'
import { DeviceAliasPage, WifiSetupPage } from '../pages'
import { hasWifi, shownTrainer } from '../trainerModels'
import { leaveWhenTrainerLost } from '../whenTrainerLost'

class DeviceSettingsModel extends PageModel {
  override start() {
    leaveWhenTrainerLost(this)
  }
}

function DeviceSettingsPage({ model }: { model: DeviceSettingsModel }) {
  useModel(homeState)
  const deviceName = deviceManager.knownDeviceName()
  const { name } = shownTrainer(deviceName, 'settings')
  return (
    <PageFrame title="设置" onBack={() => model.back()}>
      <SettingsGroup>
        <SettingsRow title="设置别名" text={name} divider onClick={() => openPage(DeviceAliasPage)} />
        {hasWifi(deviceName, 'settings') && (
          <SettingsRow title="配置设备WiFi" onClick={() => openPage(WifiSetupPage)} />
        )}
      </SettingsGroup>
    </PageFrame>
  )
}

export default pageModule(DeviceSettingsModel, DeviceSettingsPage)
