import 'fake-indexeddb/auto'
import '../../platform/testLocks'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ApiResult, apiFailureResponse, type JsonObject } from '../../api'
import { deviceManager } from '../../device'
import { setDevicePromptSound } from '../../media/speech'
import { testPage } from '../../navigation/testPage'
import { homeState } from '../../session/HomeViewModel'
import { unsentResults } from '../../store'
import { readBody } from '../../store/unsent/UnsentResults'
import { layerStack } from '../../ui/layers/LayerStack'
import type { Overlay } from '../../ui/overlays/overlay'
import { hideToast, toasts } from '../../ui/overlays/toast'
import type { DoneExercise, TrainingArgs } from '../pages'
import { TrainingRunModel } from './TrainingRunModel'

const apiPost = vi.hoisted(() => vi.fn())
const askUser = vi.hoisted(() => vi.fn())
const chooseAfterTraining = vi.hoisted(() => vi.fn())
vi.mock('../../api', async (original) => ({ ...(await original<object>()), apiPost, apiGet: vi.fn() }))
vi.mock('../../ui/overlays/appDialog', async (original) => ({ ...(await original<object>()), askUser }))
vi.mock('../../platform/wakeLock', () => ({ keepScreenOn: () => () => {} }))
const onVisibilityChange = vi.hoisted(() => vi.fn((_: (hidden: boolean) => void) => () => {}))
vi.mock('../../platform/visibility', () => ({ onVisibilityChange }))
vi.mock('../../device/deviceStatus', async (original) => ({
  ...(await original<object>()),
  reportDeviceError: (_page: object, _code: number, _place: string, _remark: string, onKnown: () => void) =>
    onKnown(),
}))
vi.mock('./chooseAfterTraining', () => ({ chooseAfterTraining }))

const praise = { is_alert: 1, row1: '3口气', this_time_best: ['20cmH2O', '2L'] }
const praised = new ApiResult({ code: 1, data: { report_id: '12', task_jifen: 5, report_alert: praise } })
const unpraised = new ApiResult({ code: 1, data: { report_id: '12', report_alert: { is_alert: 0 } } })

const listen = vi.spyOn(deviceManager, 'addDeviceListener')

let model: TrainingRunModel
let closedWith: unknown[]

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['performance'] })
  closedWith = []
  hideToast()
  listen.mockClear()
  setDevicePromptSound(false)
  homeState.breathLimits = { mip: 200, mep: 200, fvc_fivc: 9, pef_pif: 3, rate: 2 }
  deviceManager.connections.tovu.connected = true
  apiPost.mockReset().mockResolvedValue(praised)
  askUser.mockReset().mockResolvedValue(true)
  chooseAfterTraining.mockReset().mockResolvedValue('done')
})

afterEach(async () => {
  model.dispose()
  layerStack.set([])
  for (const { id } of await waiting()) await unsentResults.remove(id)
  vi.useRealTimers()
})

function open(args: Partial<TrainingArgs> = {}) {
  const close = (result: unknown) => {
    closedWith.push(result)
    model.dispose()
  }
  model = new TrainingRunModel(
    testPage({ trainModel: 4, trainType: 2, level: 20, breathCount: 3, source: 2, ...args }, close),
  )
  vi.advanceTimersByTime(2000)
}

/** Two litres, unless it's more than anyone can blow. */
function blow(remaining: number, flow = 1) {
  for (let point = 0; point < 100; point++) model.run.onBreathePoint(1, point, 20, flow)
  model.run.onBreathMode(4, 3, remaining)
}

/** Whoever hears what the trainer says. */
const heard = () =>
  listen.mock.calls.map(([listener]) => listener).findLast(({ onDeviceStatus }) => onDeviceStatus)!

const waiting = () => unsentResults.of(0)
const posted = () => apiPost.mock.calls as [path: string, body: JsonObject][]
const hasClosed = () => vi.waitFor(() => expect(closedWith).toHaveLength(1), 2000)

test.each<[Partial<TrainingArgs>, unknown]>([
  [{}, 5],
  [{ source: 9 }, 3],
])('a finished training for %j goes up once and closes with %j', async (args, result) => {
  open(args)
  for (const remaining of [2, 1, 0]) blow(remaining)
  model.run.onBreathMode(0, 0, 0)
  await hasClosed()
  expect(closedWith).toEqual([result])
  expect(posted()).toMatchObject([
    ['breath/reportnew', { train_model: 4, train_type: 2, target_load: 20, breathe_count: 3, need_ai_qc: 0 }],
  ])
  expect(chooseAfterTraining.mock.calls).toMatchObject([
    [{ reportId: 12, praise: { rows: ['3口气', ''], best: ['20cmH2O', '2L'] } }],
  ])
  expect(await waiting()).toEqual([])
})

test('without praise the page stays open, says that the training is over, and then just closes without a question', async () => {
  apiPost.mockResolvedValue(new ApiResult({ code: 1, data: { report_alert: [], message_fighting: '加油' } }))
  open()
  let drawn: string | undefined
  model.subscribe(() => (drawn = model.interruption))
  blow(0)
  await vi.waitFor(() => expect(toasts.current()?.text).toBe('加油'), 2000)
  expect([drawn, closedWith]).toEqual(['训练已结束', []])
  model.back()
  await hasClosed()
  expect(chooseAfterTraining).not.toHaveBeenCalled()
  expect(askUser).not.toHaveBeenCalled()
  expect(posted()).toHaveLength(1)
})

test('who takes the upload out of sight sees by going back what it has gained, and is asked nothing', async () => {
  let answer = (_: ApiResult) => {}
  apiPost.mockReturnValue(new Promise((resolve) => (answer = resolve)))
  open()
  blow(0)
  await vi.waitFor(() => expect(posted()).toHaveLength(1), 2000)
  layerStack.top!.back()
  await new Promise((resolve) => setTimeout(resolve))
  answer(praised)
  model.back()
  await vi.waitFor(() => expect(chooseAfterTraining).toHaveBeenCalledOnce())
  expect([askUser.mock.calls, posted().length]).toEqual([[], 1])
})

test('a training that the back end doesn’t want is not kept', async () => {
  apiPost.mockResolvedValue(new ApiResult({ code: 419, message: '口数过少' }))
  open()
  blow(0)
  await hasClosed()
  expect(toasts.current()?.text).toBe('口数过少')
  expect(await waiting()).toEqual([])
})

/** Whoever stays on the page after a failed upload sends the training again by leaving. */
async function trainForPlanInTwoTries() {
  askUser.mockResolvedValueOnce(false)
  open({ planContentId: 31, source: 9 })
  blow(0)
  await vi.waitFor(() => expect(askUser).toHaveBeenCalledOnce(), 2000)
  model.back()
  await hasClosed()
}

test('a training that can’t be sent is kept with what its plan has to hear, and sent again as it was', async () => {
  apiPost.mockResolvedValue(apiFailureResponse('网络不可用'))
  await trainForPlanInTwoTries()
  const [first, second] = posted().map((call) => JSON.stringify(call))
  expect(second).toBe(first)
  await vi.waitFor(async () =>
    expect((await waiting()).map(({ type }) => type)).toEqual(['CacheTypePlanTrain', 'CacheTypeTrain']),
  )
})

test.each([
  ['with', praised],
  ['without', unpraised],
])(
  'a prescribed training goes on to its rating %s praise, and until then the phone has it',
  async (_, reply) => {
    apiPost.mockResolvedValue(reply).mockResolvedValueOnce(apiFailureResponse('网络不可用'))
    await trainForPlanInTwoTries()
    await vi.waitFor(async () => expect((await navigator.locks.query()).held).toEqual([]))
    expect(closedWith).toMatchObject([{ deviceTraining: true, planContentId: 31, breathId: 12, times: 3 }])
    const [{ id }] = closedWith as [DoneExercise]
    expect(await waiting()).toMatchObject([{ id, type: 'CacheTypePlanTrain' }])
    expect(chooseAfterTraining).not.toHaveBeenCalled()
  },
)

test.each([
  ['is lost only', true, undefined, 1],
  ['is saved again', false, 5, 2],
])('a training neither sent nor kept %s if the patient says so', async (_, leaves, result, tries) => {
  apiPost.mockResolvedValueOnce(apiFailureResponse('网络不可用'))
  const keep = vi.spyOn(unsentResults, 'keep').mockRejectedValue(new Error('no room'))
  open()
  blow(0)
  await vi.waitFor(() => expect(toasts.current()?.text).toBe('数据错误，缓存失败'), 2000)
  expect(closedWith).toEqual([])
  askUser.mockResolvedValueOnce(leaves)
  model.back()
  expect(askUser.mock.lastCall![0].title).toContain('尚未保存')
  await hasClosed()
  expect([closedWith, posted().length]).toEqual([[result], tries])
  keep.mockRestore()
})

test('every breath is safe at once, for its plan too, but offered to nobody before the page has gone', async () => {
  const keep = vi.spyOn(unsentResults, 'keep')
  open({ planContentId: 31, source: 9 })
  blow(2)
  blow(1)
  // The report as it is, and then packed, and what the plan hears.
  await vi.waitFor(() => expect(keep).toHaveBeenCalledTimes(6))
  await Promise.all(keep.mock.results.map(({ value }) => value))
  expect(await waiting()).toEqual([])
  model.dispose()
  await vi.waitFor(async () => expect(await waiting()).toHaveLength(2))
  const [execution] = await waiting()
  expect(await readBody(execution!)).toMatchObject({ plan_content_id: 31, times: 2 })
})

const after = {
  nothing: () => {},
  'a breath has begun': () => model.run.onBreathePoint(1, 0, 20, 1),
  'a breath was refused': () => blow(2, 4),
  'a breath is done': () => blow(2),
}
const ends = {
  'the patient leaves': () => model.back(),
  'the trainer is lost': () => model.run.trainerLost(),
  'the battery is low': () => heard().onDeviceStatus!(4),
}

test.each<[keyof typeof ends, keyof typeof after, string | undefined, number]>([
  ['the patient leaves', 'nothing', undefined, 0],
  ['the patient leaves', 'a breath was refused', undefined, 0],
  ['the patient leaves', 'a breath is done', '确定要退出当前训练吗?', 1],
  ['the trainer is lost', 'nothing', undefined, 0],
  ['the trainer is lost', 'a breath has begun', '设备已断开,请重新连接', 0],
  ['the trainer is lost', 'a breath is done', '设备已断开,请重新连接', 1],
  ['the battery is low', 'a breath has begun', undefined, 0],
  ['the battery is low', 'a breath is done', undefined, 1],
])('when %s after %s, it asks %j and saves %d', async (end, before, question, reports) => {
  open()
  model.start()
  await vi.waitFor(() => expect(heard()).toBeDefined())
  after[before]()
  ends[end]()
  await hasClosed()
  expect(askUser.mock.calls.map(([{ title }]) => title)).toEqual(question ? [question] : [])
  expect(posted()).toHaveLength(reports)
})

test('who stays with a trainer that is lost or has left reads so until it goes on', async () => {
  const { tovu } = deviceManager.connections
  const connect = (connected: boolean) => {
    tovu.connected = connected
    deviceManager.notify()
    return model.interruption
  }
  askUser.mockResolvedValue(false)
  open()
  model.start()
  blow(2)
  expect(connect(false)).toBe('设备已断开')
  expect(connect(true)).toBeUndefined()
  model.run.onBreathMode(0, 0, 0)
  expect(model.interruption).toBe('设备已退出训练')
  expect(askUser).toHaveBeenCalledTimes(2)
  model.run.onBreathePoint(2, 0, 20, 1)
  expect(model.interruption).toBeUndefined()
})

test('who comes back after the trainer has stopped without the phone learns how to save what there is, if anything', async () => {
  open()
  model.start()
  const [changed] = onVisibilityChange.mock.lastCall!
  changed(false)
  expect(toasts.current()?.text).toContain('请返回重新开始')
  for (const remaining of [2, 1]) blow(remaining)
  for (const hidden of [true, false]) changed(hidden)
  expect(toasts.current()?.text).toContain('返回即可保存')
  model.back()
  await hasClosed()
  expect(posted()).toMatchObject([['breath/reportnew', { breathe_count: 2 }]])
})

test('of breaths refused in a row one notice tells, and it’s read before the page closes', async () => {
  vi.useFakeTimers({ toFake: ['performance', 'setTimeout'] })
  open()
  for (const remaining of [2, 1, 0]) blow(remaining, 4)
  await vi.advanceTimersByTimeAsync(600)
  vi.useRealTimers()
  expect([layerStack.layers.length, closedWith.length]).toEqual([1, 0])
  ;(layerStack.top as Overlay).close()
  await hasClosed()
  expect(posted()).toEqual([])
})
