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
export type { DeviceDataListener } from './DeviceDataListener'
export { deviceManager } from './DeviceManager'
export { isTrainerBarred, mayUseTrainer } from './DevicePermission'
export { DEVICE_LOST, reportDeviceError, SENSOR_FAULT, showDeviceStatusToast } from './deviceStatus'
export { ensureTrainerConnected } from './ensureTrainerConnected'
export { linkDevicesToHome } from './linkDevicesToHome'
export { sendCurrentPatient, sendPatients } from './sendPatients'
export { startOximeterReading } from './startOximeterReading'
export { switchPatient, switchToShownPatient } from './switchPatient'
export * from './trainerCommands'
export { shownTrainer } from './trainerModels'
