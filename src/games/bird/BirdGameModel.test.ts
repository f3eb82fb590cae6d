/*
 * Plays bird games against a faked back end and checks what is posted, what the player reads and
 * with which points the page closes. Before each test a model is opened and brought as far as its
 * group; blow() then feeds it breaths, fly() lands the bird, and leave() or a lost trainer closes
 * the page. Breaths have to come before fly(), since a bird that has had none stays on its ledge
 * and its steps do nothing. The table at the end checks the texts alone.
 */
import 'fake-indexeddb/auto'
import '../../platform/testLocks'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ApiResult, apiFailureResponse } from '../../api'
import { deviceManager } from '../../device'
import { ReportSource } from '../../measure/breath'
import { testPage } from '../../navigation/testPage'
import { homeState } from '../../session/HomeViewModel'
import { layerStack } from '../../ui/layers/LayerStack'
import { hideToast, toasts } from '../../ui/overlays/toast'
import { BirdGameModel } from './BirdGameModel'
import { flightTexts } from './flightTexts'

/**
 * Hoisted because vi.mock moves above the imports, and its factory needs these two by then. The
 * rest of the api module stays real, ApiResult included.
 */
const apiPost = vi.hoisted(() => vi.fn())
const apiGet = vi.hoisted(() => vi.fn())
vi.mock('../../api', async (original) => ({ ...(await original<object>()), apiPost, apiGet }))
vi.mock('../../measure/trainer/acceptsRisk', () => ({ acceptsRisk: async () => true }))
vi.mock('../../platform/wakeLock', () => ({ keepScreenOn: () => () => {} }))
vi.mock('../../platform/visibility', () => ({ onVisibilityChange: () => () => {} }))
vi.mock('../../platform/turnToLandscape', () => ({ turnToLandscape: () => () => {} }))
vi.mock('../scene/sounds')

const { tovu } = deviceManager.connections
let model: BirdGameModel
/**
 * One entry for each closing, so [undefined] means closed once without points, and [] still open.
 */
let closedWith: unknown[]

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['performance'] })
  hideToast()
  tovu.connected = true
  // Has to be set before open(): the model copies it into its recordId as it is constructed.
  homeState.birdReportId = 7
  apiGet.mockReset().mockResolvedValue(new ApiResult({ code: 0 }))
  apiPost.mockReset().mockResolvedValue(new ApiResult({ data: { report: { id: 12 }, task_jifen: 5 } }))
  closedWith = []
  open()
  await vi.waitFor(() => expect(model.group).toBeDefined())
  vi.advanceTimersByTime(1500)
})

afterEach(() => {
  model.dispose()
  vi.useRealTimers()
})

function open() {
  // Disposes of the model as well, which gives secureFlight() its turn to save a flight that
  // failed before.
  const close = (points?: number) => {
    closedWith.push(points)
    model.dispose()
  }
  const plan = { trainModel: 4, trainType: 2, level: 15, difficulty: 2, breathCount: 3 } as const
  model = new BirdGameModel(testPage({ ...plan, source: ReportSource.bird }, close))
  model.start()
}

function blow(remaining: number) {
  for (let point = 0; point < 100; point++) model.group!.onBreathePoint(1, point, 40, 1)
  model.group!.onBreathMode(4, 3, remaining)
}

function fly() {
  // The limit turns a flight that never lands into a failed expectation instead of an endless
  // loop.
  for (let step = 0; step < 10_000 && !model.flight.over; step++) model.flight.step()
  // No frames are drawn here, so the model has to be told; without this call a landed flight gets
  // no result and isn't posted.
  model.flown()
}

function loseTrainer() {
  tovu.connected = false
  deviceManager.notify()
}

const sent = (path: string) => apiPost.mock.calls.filter(([asked]) => asked === path).map(([, body]) => body)

test('a trainer lost after two breaths ends the game without praise, and both are saved', async () => {
  blow(2)
  blow(1)
  loseTrainer()
  expect(toasts.current()?.text).toBe('设备已断开,请重新连接')
  await vi.waitFor(() => expect(closedWith).toEqual([undefined]))
  expect(sent('breath/report')).toMatchObject([{ source: 5, breathe_count: 2, target_load: 15 }])
})

test('a trainer lost after the last breath costs neither the flight nor the beans', async () => {
  // With the third breath the group is over, so trainerLost() returns at once and the bird flies
  // on. Both groupDone() and leave() ask for the group to be saved, yet only one report may go up.
  for (const remaining of [2, 1, 0]) blow(remaining)
  loseTrainer()
  fly()
  model.leave()
  await vi.waitFor(() => expect(closedWith).toEqual([5]))
  expect(sent('breath/report')).toHaveLength(1)
  expect(sent('game/bird/save')).toMatchObject([{ best_distance: model.flight.metres }])
})

test('a last breath that the app has missed ends the flight all the same', async () => {
  blow(2)
  blow(1)
  // Ends the group without any points for the third breath. The flight still stands at round 2 of
  // 3, and only endAtLanding() lifts it to 3, so that the next landing counts as the last.
  model.group!.onBreathMode(4, 3, 0)
  fly()
  expect(model.result?.run).toBe(`本次里程:${model.flight.metres}米`)
})

test('where the guide doesn’t load, the back key leads to the game', async () => {
  model.dispose()
  // A promise that never settles keeps the guide loading, and play() waits for the guide before it
  // begins the group.
  apiGet.mockReturnValue(new Promise(() => {}))
  open()
  await vi.waitFor(() => expect(layerStack.top).toBeDefined())
  expect(model.group).toBeUndefined()
  layerStack.top!.back()
  await vi.waitFor(() => expect(model.group).toBeDefined())
})

test('a flight that can’t be saved claims no record', async () => {
  apiPost.mockResolvedValue(apiFailureResponse('网络不可用'))
  for (const remaining of [2, 1, 0]) blow(remaining)
  fly()
  await vi.waitFor(() => expect(sent('game/bird/save')).toHaveLength(1))
  expect(model.result).toEqual({ best: '', run: `本次里程:${model.flight.metres}米`, record: '' })
})

test('who has flown after the session has ended reads how far that was, and then that it isn’t saved', async () => {
  apiPost.mockResolvedValue(new ApiResult({ code: 401 }))
  for (const remaining of [2, 1, 0]) blow(remaining)
  fly()
  await vi.waitFor(() => expect(sent('game/bird/save')).toHaveLength(1))
  expect(model.isMeasuring).toBe(true)
  // The first try has failed by now; closing the page starts the second, and only when that fails
  // too does the toast appear.
  model.leave()
  await vi.waitFor(() => expect(toasts.current()?.text).toBe('本次里程保存失败'))
})

test('a flight whose first try the network has failed is saved when the page closes, in the record of who flew', async () => {
  model.dispose()
  // With 0 the model has no record of its own and must ask for one. The default answer holds no
  // data, so saveFlight() fails before it posts anything.
  homeState.birdReportId = 0
  open()
  await vi.waitFor(() => expect(model.group).toBeDefined())
  vi.advanceTimersByTime(1500)
  for (const remaining of [2, 1, 0]) blow(remaining)
  await vi.waitFor(() => expect(sent('breath/report')).toHaveLength(1))
  // Neither its record can be loaded…
  fly()
  await vi.waitFor(() => expect(apiGet).toHaveBeenCalledWith('game/bird/reportid', expect.anything()))
  expect(sent('game/bird/save')).toEqual([])
  // …nor somebody else's, chosen since, be taken for it.
  homeState.birdReportId = 8
  // The retry asks again because recordId is still 0, and must post the 7 from this answer, not
  // the 8 now in homeState.
  apiGet.mockResolvedValue(new ApiResult({ data: 7 }))
  model.leave()
  await vi.waitFor(() => expect(closedWith).toEqual([5]))
  const flown = { best_distance: model.flight.metres, game_record_id: 7 }
  await vi.waitFor(() => expect(sent('game/bird/save')).toEqual([flown]))
})

test.each([
  [300, 412.7, '历史最佳412米', ''],
  [412, 412, '历史最佳412米', '新纪录!!!'],
  [412, undefined, '', ''],
])('%d metres beside a best of %s', (metres, best, bestText, record) => {
  expect(flightTexts(metres, best)).toEqual({ best: bestText, run: `本次里程:${metres}米`, record })
})
