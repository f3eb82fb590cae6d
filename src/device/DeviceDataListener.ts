/**
 * What a page may hear from the connected devices. Set only the callbacks that are needed: each is called at
 * once, as the bytes arrive (up to 500 samples a second), so it should store its values and return. Drawing
 * belongs in the next animation frame.
 */
export interface DeviceDataListener {
  /** One sample of a breath. Points count from 0 in each breath; pressure is in cmH2O, flow in L/s. */
  onBreathePoint?(breath: number, point: number, pressure: number, flow: number): void
  /** A breath has ended. `remaining` is 0 after the last one; (0, 0, 0) means that the trainer is idle. */
  onBreathMode?(mode: number, total: number, remaining: number): void
  /** Zero point of the sensor: 8192 ± 100 is good. */
  onCalibration?(value: number): void
  /** The trainer reports a condition: see `deviceStatusText`. */
  onDeviceStatus?(code: number): void
  /** The pressure in cmH2O while the trainer vibrates, 500 times a second; only while someone blows. */
  onExhaleValue?(pressure: number): void
  onMcuVersion?(version: number): void
  onPowerInfo?(percent: number): void

  onOximeterData?(spo2: number, pulseRate: number): void

  onBloodPressureRealtime?(cuffPressure: number): void
  onBloodPressureResult?(systolic: number, diastolic: number): void
  onBloodPressureError?(code: number): void

  /** Answer to an announced firmware image or to the install command. */
  onUpdateCallBack?(code: number): void
  /** Answer to one chunk of a firmware image. */
  onSendUpdateFileCallBack?(result: number): void

  /** The trainer asked to be disconnected, and is. */
  onBleDisconnect?(): void
  /** The button on the trainer. Without a listener for it, a `DeviceNoticeEvent` with code 54 is published. */
  onDeviceMark?(): void
  onMedicineQuery?(first: number, second: number): void

  /** Records that the trainer kept while no phone was near. Their fields pass as the trainer numbers them. */
  onAccountInfo?(value: number, account: string): void
  onOffLineHeadBack?(record: number, fields: readonly number[], account: string, time: number): void
  onOfflineBreathPoints?(
    record: number,
    fields: readonly number[],
    point: number,
    first: number,
    second: number,
  ): void
}
