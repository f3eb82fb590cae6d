import { PageModel } from '../../navigation/Page'
import { WifiProvisionEvent } from '../deviceEvents'
import { joinWifiPayload, wifiStatusPayload } from '../protocol/wifi'
import { sendCommand } from '../trainerCommands'
import { whenTrainerLost } from '../whenTrainerLost'
import { showTrainerNeeded } from './showTrainerNeeded'

const POLL_EVERY = 5000
const POLLS = 12
const JOINED = 1

export class WifiProvisionModel extends PageModel<{ ssid: string; password: string }> {
  state: 'joining' | 'joined' | 'failed' = 'joining'
  private stopPolling = () => {}

  override start() {
    whenTrainerLost(this, showTrainerNeeded)
    this.on(WifiProvisionEvent, ({ result }) => {
      if (result === JOINED) this.end('joined')
    })
    this.join()
  }

  /** Sends the network to the trainer and asks it now and then whether it's there. */
  join() {
    this.stopPolling()
    this.state = 'joining'
    this.notify()
    sendCommand(joinWifiPayload(this.args.ssid, this.args.password))
    let polls = POLLS
    this.stopPolling = this.every(POLL_EVERY, () => {
      sendCommand(wifiStatusPayload())
      if (--polls === 0) this.end('failed')
    })
  }

  private end(state: 'joined' | 'failed') {
    this.stopPolling()
    this.state = state
    this.notify()
  }
}
