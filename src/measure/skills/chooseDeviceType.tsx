import { config } from '../../platform/config'
import { isPermissionGranted } from '../../platform/permissions'
import { AppButton } from '../../ui/controls/buttons'
import type { Overlay } from '../../ui/overlays/overlay'
import { requestPermissionOrTell } from '../../ui/overlays/requestPermissionOrTell'
import { showSheet } from '../../ui/overlays/showSheet'
import { phrases } from '../../ui/phrases'
import styles from './chooseDeviceType.module.css'

type DeviceType = 'trainer' | 'microphone'

/** Asks whether the breath comes from a trainer or, just to try it, from the phone's microphone. */
export const chooseDeviceType = () =>
  showSheet<DeviceType>(
    '请选择设备类型',
    (sheet) => (
      <>
        <AppButton onClick={() => sheet.close('trainer')}>使用呼吸训练设备</AppButton>
        <p className={styles.note}>{phrases(`仅支持${config.registrant}旗下设备可输出有效的呼吸数据`)}</p>
        <AppButton onClick={() => chooseMicrophone(sheet)}>使用麦克风设备</AppButton>
        <p className={styles.note}>{phrases('仅作为体验功能使用，数据不具备参考性')}</p>
      </>
    ),
    { className: styles.sheet },
  ).closed

/** Who has just allowed it is still here, and taps once more. */
async function chooseMicrophone(sheet: Overlay<DeviceType>) {
  if (await isPermissionGranted('microphone')) sheet.close('microphone')
  else await requestPermissionOrTell('microphone')
}
