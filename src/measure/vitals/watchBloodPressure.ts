import { deviceManager } from '../../device'
import { writeStoredString } from '../../platform/stored'
import { showToast } from '../../ui/overlays/toast'

/** Keeps what a blood-pressure meter measures while a page is open. Answers how to stop. */
export const watchBloodPressure = () =>
  deviceManager.addDeviceListener({
    onBloodPressureResult(systolic, diastolic) {
      writeStoredString('sys_bp', String(systolic))
      writeStoredString('dia_bp', String(diastolic))
    },
    onBloodPressureError: (code) => showToast(`血压测量出错，错误码（${code}）`),
  })
