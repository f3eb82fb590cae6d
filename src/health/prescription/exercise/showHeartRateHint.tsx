import { HeartPulse } from 'lucide-react'
import { type TargetZone, zoneColours } from '../../../measure/vitals'
import { showAppDialog } from '../../../ui/overlays/appDialog'
import { hideToast, showHint } from '../../../ui/overlays/toast'
import { phrases } from '../../../ui/phrases'
import styles from './showHeartRateHint.module.css'

const hints = {
  low: '未达到目标心率要求，\n需加快运动频率',
  onTarget: '达到目标心率要求，\n保持当前运动频率',
  high: '即将达到报警心率，\n请减慢运动频率',
}

const ALARM = '达到报警心率，\n请立刻减慢运动调整心率'

/** Tells somebody who exercises how their heart does. An alarm stays until they have read it, which settles this. */
export async function showHeartRateHint(zone: TargetZone) {
  if (zone !== 'alarming') return showHint(hints[zone], zoneColours[zone])
  // It would lie above the alarm.
  hideToast()
  const alarm = showAppDialog({
    message: ALARM,
    content: (
      <div className={styles.alarm} style={{ color: zoneColours.alarming }}>
        <HeartPulse size="0.64rem" aria-hidden />
        <p>{phrases(ALARM)}</p>
      </div>
    ),
    buttonMode: 1,
  })
  await alarm.closed
}
