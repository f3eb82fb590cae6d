import { Check } from 'lucide-react'
import { showModalDialog } from '../../ui/overlays/overlay'
import { useModel } from '../../ui/useModel'
import type { Inhalation } from './Inhalation'

/** Counts the held breath down above the page. However it's closed, the hold ends with it, and the other way round. */
export function showBreathHoldCountdown(inhalation: Inhalation) {
  const dialog = showModalDialog(() => <Countdown inhalation={inhalation} />, {
    barrierColor: 'transparent',
    barrierDismissible: false,
  })
  inhalation.own(dialog.close)
  inhalation.own(inhalation.subscribe(() => inhalation.end && dialog.close()))
  dialog.closed.then(() => inhalation.endHold())
}

function Countdown({ inhalation }: { inhalation: Inhalation }) {
  const { holdLeft } = useModel(inhalation)
  return (
    <div role="dialog" aria-label="屏气">
      <output>{holdLeft}</output>
      <button type="button" aria-label="结束屏气" onClick={() => inhalation.endHold()}>
        <Check />
      </button>
    </div>
  )
}
