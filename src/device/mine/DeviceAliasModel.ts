import { apiPost } from '../../api'
import { PageModel } from '../../navigation/Page'
import { homeState } from '../../session/HomeViewModel'
import { nameInputFilter } from '../../ui/forms/nameInputFilter'
import { showToast } from '../../ui/overlays/toast'
import { deviceManager } from '../DeviceManager'
import { leaveWhenTrainerLost } from '../whenTrainerLost'

const LONGEST_ALIAS = 7

export class DeviceAliasModel extends PageModel {
  private readonly deviceName = deviceManager.knownDeviceName()
  alias = homeState.deviceAliases.get(this.deviceName) ?? ''

  override start() {
    leaveWhenTrainerLost(this)
  }

  type(text: string) {
    this.alias = nameInputFilter(text)
    this.notify()
  }

  async save() {
    const { alias, deviceName } = this
    if (!alias) return showToast('别名不能为空')
    if (alias.length > LONGEST_ALIAS) return showToast('别名不能超过7个字')
    const result = await this.sendOnce({ sn: deviceName, alias }, async (body) => {
      const result = await apiPost('breath/device/alias', body)
      if (result.ok) homeState.setDeviceAlias(deviceName, alias)
      return result
    })
    if (!result.ok) return showToast(result.errorMsg || '出错了')
    showToast('修改成功')
    this.close()
  }
}
