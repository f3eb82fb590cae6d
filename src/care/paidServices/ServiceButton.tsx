import { AppButton } from '../../ui/controls/buttons'
import { phrases } from '../../ui/phrases'
import { useModel } from '../../ui/useModel'
import type { PaidService } from './PaidService'
import styles from './ServiceBars.module.css'

/** Stands in place of the chat's input while the patient may not write: what to do first, or how long it still takes. */
export function ServiceButton({ service }: { service: PaidService }) {
  useModel(service)
  useModel(service.clock)
  const { button } = service.state
  if (!button) return null
  return (
    <div className={styles.footer}>
      {button.action ? (
        <AppButton className={styles.act} onClick={() => service.act()}>
          {button.text}
        </AppButton>
      ) : (
        <p className={styles.wait}>{phrases(button.text)}</p>
      )}
    </div>
  )
}
