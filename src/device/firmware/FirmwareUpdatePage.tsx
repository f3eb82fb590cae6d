import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { SettingsGroup, SettingsRow } from '../../ui/controls/SettingsRow'
import { askUser } from '../../ui/overlays/appDialog'
import { useModel } from '../../ui/useModel'
import { deviceManager } from '../DeviceManager'
import type { Firmware } from '../pages'
import { leaveWhenTrainerLost } from '../whenTrainerLost'
import styles from './firmware.module.css'
import { startFirmwareUpdate } from './startFirmwareUpdate'

class FirmwareUpdateModel extends PageModel<Firmware> {
  override start() {
    leaveWhenTrainerLost(this)
  }

  async update() {
    const agreed = await askUser({
      title: '发现新版本，是否更新？',
      content: <Advice />,
      confirmText: '开始更新',
    })
    if (agreed) startFirmwareUpdate(this.args)
  }
}

function Advice() {
  return (
    <div className={styles.advice}>
      <p>温馨提示</p>
      <p>1. 请确保电量高于20%，建议充电升级。</p>
      <p>2.升级过程中请勿做其他操作，避免错误发生。</p>
      <p>3.升级需要5-10分钟，请耐心等待。</p>
      <p>4.升级过程中请尽可能保证手机靠近设备，两者距离2米范围内。</p>
      <p>5.保持手机处于运行状态，请勿进入待机状态。</p>
    </div>
  )
}

function FirmwareUpdatePage({ model }: { model: FirmwareUpdateModel }) {
  const { device, mcuVersion, powerLevel } = useModel(deviceManager).connections.tovu
  return (
    <PageFrame title="检测升级" onBack={() => model.back()}>
      <SettingsGroup>
        <SettingsRow title={device?.name || '未连接'} text="---" divider hideArrow />
        <SettingsRow title="mac" text={device?.id ?? '未连接'} divider hideArrow />
        <SettingsRow title="设备版本" text={`V0.${mcuVersion}`} divider hideArrow />
        <SettingsRow title="电量" text={`${powerLevel}%`} hideArrow />
      </SettingsGroup>
      <div className={styles.button}>
        <AppButton onClick={() => model.update()}>固件升级</AppButton>
      </div>
    </PageFrame>
  )
}

export default pageModule(FirmwareUpdateModel, FirmwareUpdatePage)
