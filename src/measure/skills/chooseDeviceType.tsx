import { X } from 'lucide-react'
import { config } from '../../platform/config'
import { isPermissionGranted } from '../../platform/permissions'
import { AppButton } from '../../ui/controls/buttons'
import { type Overlay, showModalDialog } from '../../ui/overlays/overlay'
import { requestPermissionOrTell } from '../../ui/overlays/requestPermissionWithExplanation'
import { phrases } from '../../ui/phrases'
import styles from './chooseDeviceType.module.css'

type DeviceType = 'trainer' | 'microphone'

/** Asks whether the breath comes from a trainer or, just to try it, from the phone's microphone. */
export const chooseDeviceType = () =>
  showModalDialog<DeviceType>((sheet) => <DeviceTypeSheet sheet={sheet} />, { place: 'bottom' }).closed

function DeviceTypeSheet({ sheet }: { sheet: Overlay<DeviceType> }) {
  /** Who has just allowed it is still here, and taps once more. */
  const chooseMicrophone = async () => {
    if (await isPermissionGranted('microphone')) sheet.close('microphone')
    else await requestPermissionOrTell('microphone')
  }
  return (
    <div className={styles.sheet} role="dialog" aria-modal aria-label="请选择设备类型">
      <button type="button" className={styles.close} aria-label="关闭" onClick={() => sheet.close()}>
        <X size={24} />
      </button>
      <h2>请选择设备类型</h2>
      <AppButton onClick={() => sheet.close('trainer')}>使用呼吸训练设备</AppButton>
      <p className={styles.note}>{phrases(`仅支持${config.registrant}旗下设备可输出有效的呼吸数据`)}</p>
      <AppButton onClick={chooseMicrophone}>使用麦克风设备</AppButton>
      <p className={styles.note}>{phrases('仅作为体验功能使用，数据不具备参考性')}</p>
    </div>
  )
}
