import { readPatient } from '../../session/PatientProfile'
import 'fake-indexeddb/auto'
import '../../platform/testLocks'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { ApiResult, apiFailureResponse } from '../../api'
import { decompressPointData, fromTransport } from '../../api/compressedText'
import { saveUserId } from '../../api/identity'
import { deviceManager } from '../../device'
import { DevicePermission } from '../../device/DevicePermission'
import { testPage } from '../../navigation/testPage'
import { writePersonalString } from '../../platform/stored'
import { patients } from '../../session/patients'
import { type UnsentResult, unsentResults, uploadAllCacheData } from '../../store'
import { layerStack } from '../../ui/layers/LayerStack'
import type { AppDialogOptions } from '../../ui/overlays/appDialog'
import { hideToast, toasts } from '../../ui/overlays/toast'
import type { PrescribedVibration } from '../pages'
import { VibrationTherapyModel } from './VibrationTherapyModel'

const api = vi.hoisted(() => ({ apiGet: vi.fn(), apiPost: vi.fn() }))
const dialogs = vi.hoisted(() => ({ showAppDialog: vi.fn(), askUser: vi.fn() }))
const acceptsRisk = vi.hoisted(() => vi.fn())
const pause = vi.hoisted(() => vi.fn())
vi.mock('../trainer/acceptsRisk', () => ({ acceptsRisk }))
vi.mock('../../platform/pause', () => ({ pause }))
vi.mock('../../api', async (original) => ({ ...(await original<object>()), ...api }))
vi.mock('../../ui/overlays/appDialog', () => dialogs)
vi.mock('../../platform/wakeLock', () => ({ keepScreenOn: () => () => {} }))
vi.mock('../../platform/visibility', () => ({ onVisibilityChange: () => () => {} }))

const prescription: PrescribedVibration = { mode: 1, level: 3, frequency: 0, planContentId: 31 }
const { tovu } = deviceManager.connections
const send = vi.spyOn(deviceManager, 'send').mockResolvedValue(true)

let patientId = 0
let model: VibrationTherapyModel
let closedWith: unknown[]

beforeEach(() => {
  patients.current = readPatient({ id: ++patientId })
  acceptsRisk.mockReset().mockResolvedValue(true)
  Object.assign(tovu, { connected: true, permission: null })
  api.apiPost.mockReset().mockResolvedValue(new ApiResult({ code: 1 }))
  api.apiGet.mockResolvedValue(new ApiResult({ code: 1 }))
  dialogs.askUser.mockReset().mockResolvedValue(true)
  dialogs.showAppDialog.mockReset().mockImplementation(() => {
    let close = () => {}
    const closed = new Promise<void>((resolve) => {
      close = resolve
    })
    return { close, closed }
  })
})
afterEach(() => model.dispose())

function open(args?: PrescribedVibration) {
  closedWith = []
  model?.dispose()
  model = new VibrationTherapyModel(testPage(args, (result) => void closedWith.push(result)))
  model.start()
  send.mockClear()
}

async function run() {
  await model.startOrStop()
  model.therapy.onBreathMode(8, 1, 1)
}

async function blow(seconds: number) {
  await run()
  exhale(500 * seconds)
}

function exhale(samples: number) {
  for (let sample = 0; sample < samples; sample++) model.therapy.onExhaleValue(10 + (sample % 20))
}

/** Taps a button of the dialog that the page has opened last. */
function tap(button: string) {
  const { results, lastCall } = dialogs.showAppDialog.mock
  const { confirmText, onConfirm, onCancel } = lastCall![0] as AppDialogOptions
  const dialog = results.at(-1)!.value
  if (button !== (confirmText ?? '确定')) return onCancel?.(dialog)
  dialog.close()
  onConfirm?.(dialog)
}

const back = () => model.back()
const stop = () => model.startOrStop()
const leave = () => model.therapy.onBreathMode(0, 0, 0)
const endings = { 'the back key': back, 'the stop button': stop, 'a trainer that leaves': leave }

test.each<[number, keyof typeof endings, string, { posts: number; closes: unknown[]; runs?: boolean }]>([
  [5, 'the back key', '保存并退出', { posts: 1, closes: [undefined] }],
  [5, 'the stop button', '是', { posts: 1, closes: [true] }],
  [5, 'the stop button', '否', { posts: 0, closes: [] }],
  [5, 'the back key', '继续训练', { posts: 0, closes: [], runs: true }],
  [4.9, 'the back key', '仍然退出', { posts: 0, closes: [undefined], runs: true }],
  [4.9, 'the stop button', '确定', { posts: 0, closes: [] }],
  [5, 'a trainer that leaves', '确认', { posts: 1, closes: [] }],
  [4.9, 'a trainer that leaves', '确认', { posts: 0, closes: [] }],
])('after %d seconds come %s and “%s”', async (seconds, ending, button, { posts, closes, runs = false }) => {
  open()
  await blow(seconds)
  await endings[ending]()
  tap(button)
  await vi.waitFor(() => {
    expect(api.apiPost).toHaveBeenCalledTimes(posts)
    expect(closedWith).toEqual(closes)
    expect(model.therapy.state).toBe(runs ? 'running' : 'idle')
  })
})

test('each therapy is saved as it was, also the second one on the same page', async () => {
  open()
  await blow(7)
  leave()
  tap('确认')
  await vi.waitFor(() => expect(api.apiPost).toHaveBeenCalledTimes(1))
  model.chooseMode(0)
  model.changeFrequency(1)
  await blow(5.2)
  back()
  tap('保存并退出')
  await vi.waitFor(() => expect(closedWith).toEqual([undefined]))

  expect(api.apiPost.mock.calls.map(([path]) => path)).toEqual(['breath/report', 'breath/report'])
  const [first, second] = api.apiPost.mock.calls.map(([, body]) => body)
  const common = { train_model: 10, difficultyLevel: 1, jzrid: patientId, source: 6, tone_count: 1, PM2_5: 2 }
  expect(first).toMatchObject({ ...common, train_type: 1, target_load: 10, breathe_count: 3500 })
  expect(second).toMatchObject({ ...common, train_type: 0, target_load: 11, breathe_count: 2600 })
  expect([first.total_time, second.total_time]).toEqual(['7.0', '5.2'])
  const [{ points }] = JSON.parse(decompressPointData(fromTransport(second.pointArray)))
  expect([points.length, points[0], points[2599]]).toEqual([2600, [0, 10], [0, 29]])
})

test.each([
  ['the page closes with its session', () => {}],
  ['the app closes before the trainer’s end is noticed', leave],
])('a therapy and its plan lose nothing when %s', async (_, before) => {
  saveUserId(7)
  open(prescription)
  await blow(7)
  saveUserId(0)
  before()
  model.dispose()
  await vi.waitFor(async () => expect(await unsentResults.of(patientId)).toHaveLength(2))
  await uploadAllCacheData(patientId)
  expect(api.apiPost.mock.calls).toEqual([
    ['partner/prescribe/addplanexecutiondata', { jzrid: patientId, plan_content_id: 31, times: 7 }],
    ['breath/report', expect.objectContaining({ uid: 7, jzrid: patientId, total_time: '7.0' })],
  ])
})

describe('while a therapy goes on', () => {
  beforeEach(() => void vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] }))
  afterEach(() => void vi.useRealTimers())

  test('the phone has all but its last exhalation, whenever the app is closed', async () => {
    const keep = vi.spyOn(unsentResults, 'keep')
    open(prescription)
    await blow(6)
    for (const copies of [1, 2]) {
      exhale(500)
      await vi.advanceTimersByTimeAsync(800)
      expect(keep).toHaveBeenCalledTimes(copies)
      await keep.mock.results.at(-1)!.value
    }
    exhale(500)
    keep.mockRestore()
    expect(await unsentResults.of(patientId)).toEqual([])

    // Nothing of a closed window is withheld any more.
    const locks = vi.spyOn(navigator.locks, 'query').mockResolvedValue({ held: [] })
    await uploadAllCacheData(patientId)
    locks.mockRestore()
    expect(api.apiPost.mock.calls).toEqual([
      ['partner/prescribe/addplanexecutiondata', { jzrid: patientId, plan_content_id: 31, times: 8 }],
      ['breath/report', expect.objectContaining({ jzrid: patientId, total_time: '8.0' })],
    ])
  })

  test('nothing of it stays on the phone if the patient doesn’t want it', async () => {
    open(prescription)
    await blow(6)
    await vi.advanceTimersByTimeAsync(800)
    await stop()
    tap('否')
    model.dispose()
    await vi.waitFor(async () => expect((await navigator.locks.query()).held).toEqual([]))
    expect(await unsentResults.of(patientId)).toEqual([])
  })
})

test('a plan also learns of a therapy that the trainer has ended', async () => {
  hideToast()
  open(prescription)
  await blow(7)
  leave()
  tap('确认')
  await vi.waitFor(() => expect(toasts.current()?.text).toBe('报告保存成功'))
  expect(await unsentResults.of(patientId)).toEqual([])
  back()
  expect(closedWith).toMatchObject([[{ body: { times: 7 } }]])
  // An app that is closed now has it still.
  model.dispose()
  await vi.waitFor(async () => {
    expect(await unsentResults.of(patientId)).toMatchObject([{ type: 'CacheTypePlanVibration' }])
  })
})

test('a plan learns of a therapy by the answer, or later from the phone', async () => {
  open(prescription)
  await blow(6)
  back()
  tap('保存并退出')
  await vi.waitFor(() => expect(closedWith).toMatchObject([[{ body: { times: 6 } }]]))
  await unsentResults.remove((closedWith as UnsentResult[][])[0]![0]!.id)

  api.apiPost.mockResolvedValue(apiFailureResponse('网络不可用'))
  open(prescription)
  await blow(6)
  back()
  tap('保存并退出')
  await vi.waitFor(() => expect(closedWith).toEqual([undefined]))
  model.dispose()
  await vi.waitFor(async () => expect(await unsentResults.of(patientId)).toHaveLength(2))
  api.apiPost.mockReset().mockResolvedValue(new ApiResult({ code: 1 }))
  await uploadAllCacheData(patientId)
  expect(api.apiPost.mock.calls).toEqual([
    ['partner/prescribe/addplanexecutiondata', { jzrid: patientId, plan_content_id: 31, times: 6 }],
    ['breath/report', expect.objectContaining({ source: 9, difficultyLevel: 3 })],
  ])
})

test('nobody leaves a prescribed therapy before its plan can be told', async () => {
  api.apiPost.mockImplementationOnce(async () => {
    layerStack.top!.back()
    return new ApiResult({ code: 1 })
  })
  open(prescription)
  await blow(6)
  back()
  tap('保存并退出')
  await vi.waitFor(() => expect(closedWith).toMatchObject([[{ body: { times: 6 } }]]))
})

test('a therapy that can be neither sent nor kept is offered again', async () => {
  api.apiPost.mockResolvedValueOnce(apiFailureResponse('网络不可用'))
  const keep = vi.spyOn(unsentResults, 'keep').mockRejectedValue(new Error('no room'))
  open()
  await blow(5)
  await stop()
  tap('是')
  await vi.waitFor(() => expect(dialogs.showAppDialog).toHaveBeenCalledTimes(2))
  keep.mockRestore()
  tap('是')
  await vi.waitFor(() => expect(closedWith).toEqual([true]))
})

type Change = () => void
const level = (step: 1 | -1) => () => model.changeLevel(step)
const frequency = (step: 1 | -1) => () => model.changeFrequency(step)
const mode = (value: 0 | 1) => () => model.chooseMode(value)
const times = (count: number, change: Change): Change[] => new Array(count).fill(change)

test.each<[string, Change[], { start: number[]; toast?: string; args?: PrescribedVibration }]>([
  ['the patient’s own last level', [], { start: [2, 8, 4, 32, 156] }],
  ['the lowest level', times(4, level(-1)), { start: [2, 8, 1, 32, 180], toast: '已经到底了' }],
  ['the highest level', times(7, level(1)), { start: [2, 8, 10, 32, 108], toast: '已经到顶了' }],
  ['the lowest frequency', [mode(0), frequency(-1)], { start: [2, 8, 0, 10, 156], toast: '已经到底了' }],
  ['the highest', [mode(0), ...times(14, frequency(1))], { start: [2, 8, 0, 23, 156], toast: '已经到顶了' }],
  [
    'a frequency too high for a lower level',
    [mode(0), ...times(13, frequency(1)), level(-1)],
    { start: [2, 8, 0, 22, 164] },
  ],
  ['an automatic frequency', [mode(0), frequency(1), mode(1), mode(0)], { start: [2, 8, 0, 10, 156] }],
  [
    'a prescription',
    [mode(0), level(1), frequency(1)],
    { start: [2, 8, 3, 32, 164], toast: '正在执行康复处方', args: prescription },
  ],
  [
    'a frequency that the prescribed level can’t have',
    [],
    {
      start: [2, 8, 0, 20, 180],
      toast: '已经到顶了',
      args: { mode: 0, level: 1, frequency: 50, planContentId: 1 },
    },
  ],
])('starts with %s', async (_, changes, { start, toast, args }) => {
  writePersonalString('vibration_level', '4', patientId)
  hideToast()
  open(args)
  for (const change of changes) change()
  await run()
  expect(send.mock.calls).toEqual([[start, 'tovu']])
  expect(toasts.current()?.text).toBe(toast)
})

test('an automatic run takes no changes, and a manual one takes them at once', async () => {
  open()
  await run()
  for (const change of [mode(0), level(1), frequency(1)]) change()
  expect(model.settings).toMatchObject({ mode: 1, level: 1, frequency: 10 })
  await stop()
  tap('确定')
  mode(0)()
  await run()
  send.mockClear()
  for (const change of [mode(1), level(1), frequency(1)]) change()
  expect(send.mock.calls.map(([payload]) => payload)).toEqual([
    [35, 10, 172],
    [35, 11, 172],
  ])
})

test('of two quick taps the second doesn’t end what the first has started', async () => {
  open()
  pause.mockReturnValueOnce(new Promise(() => {}))
  void model.startOrStop()
  await vi.waitFor(() => expect(send).toHaveBeenCalled())
  model.therapy.onBreathMode(8, 1, 1)
  await stop()
  expect(dialogs.showAppDialog).not.toHaveBeenCalled()
})

test('nothing starts without a person, or on a trainer that isn’t made for it', async () => {
  open()
  tovu.permission = DevicePermission.fromJson({ rct: 1 })
  await run()
  expect(dialogs.showAppDialog.mock.lastCall![0].message).toContain('请更换设备后再使用')
  Object.assign(patients, { current: undefined, isLoaded: true })
  await run()
  expect(toasts.current()?.text).toBe('请先选择联系人')
  expect([model.therapy.state, send.mock.calls]).toEqual(['idle', []])
})

test('whoever refuses the risk leaves, and who has accepted it isn’t asked again', async () => {
  acceptsRisk.mockResolvedValueOnce(false)
  open()
  await vi.waitFor(() => expect(closedWith).toEqual([undefined]))
  open()
  acceptsRisk.mock.lastCall![0].agree()
  open()
  expect(acceptsRisk).toHaveBeenCalledTimes(2)
})

test('nothing starts while the risk notice is still on its way', async () => {
  let agree = (_: boolean) => {}
  acceptsRisk.mockReturnValueOnce(
    new Promise<boolean>((resolve) => {
      agree = resolve
    }),
  )
  open()
  const started = model.startOrStop()
  await new Promise((resolve) => setTimeout(resolve))
  expect(model.therapy.state).toBe('idle')
  agree(true)
  await started
  expect(model.therapy.state).toBe('waiting')
})

test('another person is asked again, and each goes on with a level of their own', () => {
  open()
  for (const change of times(9, level(1))) change()
  patients.choose(readPatient({ id: ++patientId }))
  expect(acceptsRisk).toHaveBeenCalledTimes(2)
  expect(model.settings.level).toBe(1)
  level(1)()
  patients.choose(readPatient({ id: patientId - 1 }))
  expect(model.settings.level).toBe(10)
})

test('nobody is treated by what was prescribed for somebody else', () => {
  open(prescription)
  patients.choose(readPatient({ id: ++patientId }))
  expect(closedWith).toEqual([undefined])
  expect(acceptsRisk).toHaveBeenCalledOnce()
})
