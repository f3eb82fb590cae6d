import { showToast } from '../ui/overlays/toast'
import { deviceManager } from './DeviceManager'
import { buildCms50ReadCommand, buildO2RingReadCommand } from './protocol/meters'

let o2RingSequence = 0

/** Oximeters send readings only after they were asked to. */
export function startOximeterReading() {
  if (!deviceManager.bleDeviceOfType('oxygen')) {
    showToast('未连接血氧仪')
    return
  }
  const { protocolLabel } = deviceManager.connections.oxygen
  if (protocolLabel === 'CMS50K') sendCms50kReadCommand()
  if (protocolLabel === 'CMS50E') sendCms50eReadCommand()
  if (protocolLabel === 'O2Ring') sendO2RingReadCommand()
}

const sendCms50eReadCommand = () => write(buildCms50ReadCommand(), true)
const sendCms50kReadCommand = () => write(buildCms50ReadCommand(), false)
const sendO2RingReadCommand = () => write(buildO2RingReadCommand(o2RingSequence++), false)

function write(command: Uint8Array<ArrayBuffer>, acknowledged: boolean) {
  deviceManager.connections.oxygen.link?.writeToMeter(command, acknowledged)
}
