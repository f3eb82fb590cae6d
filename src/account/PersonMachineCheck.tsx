import { WebFrame } from '../media/web'
import { config } from '../platform/config'
import { SlideCheckResult } from '../session/events'
import { fireEvent } from '../ui/events'
import styles from './form/form.module.css'

/** A page of the back end that proves a person is there. Who asked for it hears of a `SlideCheckResult`. */
export function PersonMachineCheck() {
  return (
    <div className={styles.check}>
      <WebFrame url={`${config.apiHost}appcommon/sms/person-machine`} title="安全验证" onCommand={receive} />
    </div>
  )
}

function receive(command: string, parameters: URLSearchParams) {
  if (command !== 'tovu://person-machine/success') return
  const text = (name: string) => parameters.get(name) ?? ''
  fireEvent(new SlideCheckResult(text('token'), text('sessionid'), text('sig')))
}
