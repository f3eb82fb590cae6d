import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { apiGet } from '../api'
import { ApiResult } from '../api/ApiResult'
import { saveUserId } from '../api/identity'
import type { Peripheral } from '../platform/bluetooth'
import { readPatient } from '../session/PatientProfile'
import { patients } from '../session/patients'
import { connectDevice } from './connectDevice'
import { deviceManager } from './DeviceManager'
import { firmwareChunkPayload, firmwarePayload } from './protocol/firmware'
import { joinWifiPayload, wifiStatusPayload } from './protocol/wifi'
import {
  sendCommand,
  sendCoughFollowUpBytes,
  sendDeviceCommand5,
  sendDeviceCommand20,
  sendInhalerMeasureStart,
  sendStartExhaleTest,
  sendStartInhaleTest,
  sendTrainingParameters,
  sendVibrationFrequency,
  sendVibrationStart,
} from './trainerCommands'

// The simulated devices read with the app's own protocol and would share its mistakes. What real trainers
// understand stands here, byte for byte.

vi.mock('../api', async (original) => ({ ...(await original<typeof import('../api')>()), apiGet: vi.fn() }))

const persons = [
  { id: 12345, name: '张三', sex: 1, age: 60, height: 170, weight: 70 },
  { id: 8, name: '李四', sex: 2, age: 58, height: 160, weight: 55 },
]

const BASE = '-0000-1000-8000-00805f9b34fb'
const WC = [`0000ffe0${BASE}`, `0000ffe1${BASE}`, `0000ffe2${BASE}`]
const NE = [`0000a002${BASE}`, `0000c305${BASE}`, `0000c303${BASE}`]
const WB = [
  'a08f7710-c37c-11e3-99cc-0228ac012a70',
  'b34ae89e-c37c-11e3-940e-0228ac012a70',
  'bb8a27e0-c37c-11e3-b953-0228ac012a70',
  'bb8a27e2-c37c-11e3-b954-0228ac012a70',
  'bb8a27e3-c37c-11e3-b954-0228ac012a70',
]

/** What the device was asked for: the start of a characteristic's address, then the bytes. */
let wire: string[]

function deviceWith([service, ...characteristics]: readonly string[]): Peripheral {
  return {
    id: '1',
    name: 'WC0001',
    connected: true,
    connect: async () => {},
    disconnect: () => {},
    onDisconnect: () => () => {},
    services: async () => [
      {
        uuid: service,
        characteristics: characteristics.map((uuid) => ({
          uuid,
          subscribe: async () => {
            wire.push(`${uuid.slice(0, 8)} notify`)
            return () => {}
          },
          write: async (bytes, acknowledged) => {
            wire.push(`${uuid.slice(0, 8)}${acknowledged ? '!' : ''} ${Buffer.from(bytes).toString('hex')}`)
          },
        })),
      },
    ],
  }
}

beforeEach(() => {
  saveUserId(1)
  wire = []
  vi.useFakeTimers({ now: Date.UTC(2021, 0, 1) })
  vi.mocked(apiGet).mockResolvedValue(new ApiResult({ code: 1, data: {} }))
})

afterEach(() => {
  patients.clear()
  vi.useRealTimers()
})

async function connect(addresses: readonly string[]) {
  void connectDevice(deviceWith(addresses), 'tovu')
  await vi.advanceTimersByTimeAsync(5000)
}

test.each([
  ['WC', WC, ['0000ffe1 notify'], ['0000ffe2! ff550105f9']],
  ['NE', NE, ['0000c305 notify'], ['0000c303 ff550105f9']],
  [
    'WB',
    WB,
    ['b34ae89e notify', 'bb8a27e2 notify', 'bb8a27e3! ffff220900'],
    ['bb8a27e3! 0200220500', 'bb8a27e0 ff550105f9', 'bb8a27e3! 0200330500'],
  ],
] as const)('writes to a %s trainer where and how it reads', async (_, addresses, first, stop) => {
  await connect(addresses)
  expect(wire.slice(0, first.length)).toEqual(first)
  wire = []
  sendDeviceCommand5()
  await vi.advanceTimersByTimeAsync(200)
  expect(wire).toEqual(stop)
})

test('tells a trainer the time, the persons and who is measured', async () => {
  vi.mocked(apiGet).mockImplementation(
    async (path) => new ApiResult({ code: 1, data: path === 'veridaza/family/contact' ? persons : {} }),
  )
  patients.current = readPatient(persons[1]!)
  await connect(WC)
  // The names' code table is loaded in real time.
  await vi.dynamicImportSettled()
  await vi.advanceTimersByTimeAsync(5000)
  expect(wire.slice(1).map((written) => written.slice('0000ffe2! '.length))).toEqual([
    'ff55052e5fee660118',
    'ff550109f5',
    'ff550111ed',
    'ff55111800013caa4604d5c5c8fd05313233343542',
    'ff550d1801023aa03704c0eecbc401384c',
    'ff55021a02e1',
    'ff55021a03e0',
    'ff55021a04df',
    'ff55021a05de',
    'ff55021901e3',
  ])
})

const image = Uint8Array.from({ length: 300 }, (_, i) => (i < 200 ? i : 255))

test.each([
  ['an exhalation test', sendStartExhaleTest, 'ff550402020103f3'],
  ['an inhalation test', sendStartInhaleTest, 'ff550402010103f4'],
  ['a measuring page', sendDeviceCommand20, 'ff550114ea'],
  ['the zero point', sendCoughFollowUpBytes, 'ff55020100fc'],
  ['inhaling by itself', () => sendTrainingParameters(3, 1, 5, 6), 'ff550603010105640685'],
  ['inhaling against a load', () => sendTrainingParameters(3, 2, 30, 12), 'ff5506030201051e0cc4'],
  ['exhaling by itself', () => sendTrainingParameters(4, 1, 1, 30), 'ff550613010101371e8e'],
  ['exhaling against a load', () => sendTrainingParameters(4, 2, 200, 10), 'ff550613020105c80a0c'],
  ['an inhaler', () => sendInhalerMeasureStart(5, 45), 'ff55060301152d0501ad'],
  ['vibration', () => sendVibrationStart(1, 32, 180), 'ff550502080120b41b'],
  ['another frequency', () => sendVibrationFrequency(12, 172), 'ff5503230cac21'],
  ['the state of the Wi-Fi', () => sendCommand(wifiStatusPayload()), 'ff55022900d4'],
  [
    'a network',
    () => sendCommand(joinWifiPayload('home', 'password')),
    'ff551b3541542b43574a41503d22686f6d65222c2270617373776f7264226d',
  ],
  ['a firmware', () => sendCommand(firmwarePayload(image, 8, 0)), 'ff550c9a0000012c0000b1580800001b'],
  ['its installation', () => sendCommand(firmwarePayload(image, 8, 1)), 'ff550c9a0000012c0000b1580800011a'],
  [
    'its last part',
    () => sendCommand(firmwareChunkPayload(image, 256)),
    `ff55329b2c00000100${'ff'.repeat(44)}31`,
  ],
])('sends %s', async (_, send, frame) => {
  await connect(NE)
  wire = []
  send()
  await vi.advanceTimersByTimeAsync(200)
  expect(wire).toEqual([`0000c303 ${frame}`])
  expect(deviceManager.bleDeviceOfType()).toBe(true)
})
