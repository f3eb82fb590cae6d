import { Check } from 'lucide-react'
import { useSyncExternalStore } from 'react'
import { ProgressRing } from '../../../ui/controls/ProgressRing'
import { showModalDialog } from '../../../ui/overlays/overlay'
import type { Inhalation } from './Inhalation'
import styles from './showBreathHoldCountdown.module.css'

/** Counts the held breath down above the page. However it's closed, the hold ends with it, and the other way round. */
export function showBreathHoldCountdown(inhalation: Inhalation, seconds: number) {
  const dialog = showModalDialog(
    () => <BreathHoldCountdownDialog inhalation={inhalation} seconds={seconds} />,
    {
      barrierColor: 'transparent',
      barrierDismissible: false,
    },
  )
  inhalation.own(dialog.close)
  inhalation.own(inhalation.subscribe(() => inhalation.end && dialog.close()))
  dialog.closed.then(() => inhalation.endHold())
}

function BreathHoldCountdownDialog({ inhalation, seconds }: { inhalation: Inhalation; seconds: number }) {
  // It hears of each sample, but is drawn anew once a second.
  const left = useSyncExternalStore(inhalation.subscribe, () => inhalation.holdLeft)
  return (
    <div role="dialog" aria-label="屏气" className={styles.countdown}>
      <ProgressRing seconds={seconds} className={styles.ring}>
        <output className={styles.left}>{left}</output>
        <button type="button" className={styles.end} onClick={() => inhalation.endHold()}>
          <Check aria-hidden />
          结束
        </button>
      </ProgressRing>
    </div>
  )
}
