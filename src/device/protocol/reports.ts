import type { DeviceDataListener } from '../DeviceDataListener'
import { readFloatBE, readUint16, readUint32 } from './bytes'
import { Report } from './codes'

/** Everything that devices can tell. Pages hear the part that `DeviceDataListener` names. */
export interface Reports extends Required<DeviceDataListener> {
  onContactSelected(): void
  onWifiProvision(result: number): void
}

/** Passes one report on: its name, then its values. */
export type Tell = <Name extends keyof Reports>(name: Name, ...values: Parameters<Reports[Name]>) => void

type Read = (body: Uint8Array, tell: Tell) => void

/** For each kind, how many bytes a frame needs (kind and check byte included) and how it is read. */
const readers = new Map<number, readonly [length: number, read: Read]>([
  [Report.calibration, [4, (body, tell) => tell('onCalibration', readUint16(body, 1))]],
  [Report.breathPoint, [13, readBreathPoint]],
  [Report.breathMode, [5, (body, tell) => tell('onBreathMode', body[1], body[2], body[3])]],
  [Report.version, [3, (body, tell) => tell('onMcuVersion', body[1])]],
  [Report.status, [3, (body, tell) => tell('onDeviceStatus', body[1])]],
  [Report.exhaleValue, [6, readExhaleValue]],
  [Report.power, [3, (body, tell) => tell('onPowerInfo', body[1])]],
  [Report.disconnect, [2, (_, tell) => tell('onBleDisconnect')]],
  [Report.contactSelected, [3, (_, tell) => tell('onContactSelected')]],
  [Report.account, [5, (body, tell) => tell('onAccountInfo', readUint16(body, 1), readAccount(body, 3))]],
  [Report.offlineHead, [12, readOfflineHead]],
  [Report.offlinePoints, [13, readOfflinePoints]],
  [Report.wifi, [3, (body, tell) => tell('onWifiProvision', body[1])]],
  [Report.medicine, [4, (body, tell) => tell('onMedicineQuery', body[1], body[2])]],
  [Report.mark, [2, (_, tell) => tell('onDeviceMark')]],
  [Report.firmware, [3, (body, tell) => tell('onUpdateCallBack', body[1])]],
  [Report.firmwareData, [3, (body, tell) => tell('onSendUpdateFileCallBack', body[1])]],
])

/** Reads one sound frame. Kinds that the app has no use for, and frames too short for their kind, say nothing. */
export function dispatchFrame(kind: number, body: Uint8Array, tell: Tell) {
  const reader = readers.get(kind)
  if (reader && body.length >= reader[0]) reader[1](body, tell)
}

/** A disturbed sample that is no number would spoil every figure to which it's added. */
function readBreathPoint(body: Uint8Array, tell: Tell) {
  const pressure = readFloatBE(body, 4)
  const flow = readFloatBE(body, 8)
  if (Number.isFinite(pressure + flow)) tell('onBreathePoint', body[1], readUint16(body, 2), pressure, flow)
}

function readExhaleValue(body: Uint8Array, tell: Tell) {
  const pressure = readFloatBE(body, 1)
  if (Number.isFinite(pressure)) tell('onExhaleValue', pressure)
}

/** A text behind its length; empty when the frame ends before it does. */
function readAccount(body: Uint8Array, offset: number): string {
  const start = offset + 1
  const end = start + body[offset]
  return end < body.length ? String.fromCharCode(...body.subarray(start, end)).trim() : ''
}

function readOfflineHead(body: Uint8Array, tell: Tell) {
  const time = 11 + body[10]
  tell(
    'onOffLineHeadBack',
    readUint32(body, 1),
    Array.from(body.subarray(5, 10)),
    readAccount(body, 10),
    time + 2 < body.length ? readUint16(body, time) : 0,
  )
}

const OFFLINE_POINT = 8

function readOfflinePoints(body: Uint8Array, tell: Tell) {
  const head = [body[5], body[6], readUint16(body, 7), body[9]]
  let point = readUint16(body, 10)
  for (let at = 12; at + OFFLINE_POINT < body.length; at += OFFLINE_POINT) {
    tell(
      'onOfflineBreathPoints',
      readUint32(body, 1),
      head,
      point++,
      readFloatBE(body, at),
      readFloatBE(body, at + 4),
    )
  }
}
