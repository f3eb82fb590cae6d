/**
 * The device link. A measuring page listens like this, in the `start` of its model:
 *
 *   this.own(
 *     deviceManager.addDeviceListener({
 *       onBreathePoint: (breath, point, pressure, flow) => this.wave.addSample(point, pressure, flow),
 *       onBreathMode: (mode, total, remaining) => this.breathEnded(remaining),
 *     }),
 *   )
 *   this.follow(deviceManager, () => this.trainerMayBeGone())
 *   this.own(sendDeviceCommand5)
 *   sendStartExhaleTest()
 *
 * Samples arrive up to 500 times a second: store them, and draw in the next animation frame.
 */
export type { BluetoothType } from './BluetoothType'
export { connectDevice, readBoundDeviceList, saveBoundDeviceList } from './connectDevice'
export type { DeviceDataListener } from './DeviceDataListener'
export { type DeviceConnection, deviceManager } from './DeviceManager'
export type { DevicePermission } from './DevicePermission'
export { ContactSelectedEvent, DeviceNoticeEvent, WifiProvisionEvent } from './deviceEvents'
export { isBloodPressureName, isOximeterName, isTrainerName, wantedDevices } from './deviceNames'
export { deviceStatusText, reportDeviceError, SENSOR_FAULT, showDeviceStatusToast } from './deviceStatus'
export { ensureTrainerConnected, trainerPermission } from './ensureTrainer'
export { linkDevicesToHome } from './homeDevices'
export {
  sendCms50eReadCommand,
  sendCms50kReadCommand,
  sendO2RingReadCommand,
  startOximeterReading,
} from './oximeterCommands'
export { sendMeasuredPersons, sendPersonMeasured, sendSelectedContact } from './synchroniseTrainer'
export * from './trainerCommands'
export { shownTrainer } from './trainerModels'
