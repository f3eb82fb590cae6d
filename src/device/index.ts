/**
 * The device link. A page that drives the trainer derives its model from `TrainerPageModel` and listens like this:
 *
 *   override start() {
 *     super.start()
 *     this.listenAfter(sendStartExhaleTest(), {
 *       onBreathePoint: (breath, point, pressure, flow) => this.wave.addSample(point, pressure, flow),
 *       onBreathMode: (mode, total, remaining) => this.breathEnded(remaining),
 *     })
 *   }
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
export { ensureTrainerConnected, isTrainerBarred, mayUseTrainer } from './ensureTrainer'
export { linkDevicesToHome } from './homeDevices'
export {
  sendCms50eReadCommand,
  sendCms50kReadCommand,
  sendO2RingReadCommand,
  startOximeterReading,
} from './oximeterCommands'
export { sendCurrentPatient, sendPatients } from './sendPatients'
export { switchPatient, switchToShownPatient } from './switchPatient'
export * from './trainerCommands'
export { shownTrainer } from './trainerModels'
