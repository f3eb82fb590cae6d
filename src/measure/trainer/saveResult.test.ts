import 'fake-indexeddb/auto'
import '../../platform/testLocks'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ApiResult, apiFailureResponse, type JsonObject } from '../../api'
import {
  type CacheType,
  checkHaveCacheAndShowDialog,
  taskDone,
  type UnsentResult,
  unsentResults,
  uploadAllCacheData,
} from '../../store'
import { DeviceBreathResult, TrainModel } from '../breath'
import { breathOf, exhalation } from '../breath/testBreaths'
import { uploadResult } from './saveResult'
import { keepBreathReport } from './uploadBreathReport'

const apiPost = vi.hoisted(() => vi.fn())
const packText = vi.hoisted(() => vi.fn())
vi.mock('../../api', async (original) => ({ ...(await original<object>()), apiPost }))
vi.mock('../../api/compressedText', async (original) => {
  const actual = await original<typeof import('../../api/compressedText')>()
  packText.mockImplementation(actual.packText)
  return { ...actual, packText }
})

let patientId = 0
beforeEach(() => {
  patientId++
  apiPost.mockReset()
})
afterEach(() => vi.useRealTimers())

async function save(cacheType: CacheType = 'CacheTypeTestOut', progress?: UnsentResult) {
  const trials = [6, 5.9, 6.1].map((peakFlow) => breathOf(exhalation(peakFlow, 320)))
  const result = new DeviceBreathResult({ train_model: TrainModel.exhaleTest, trials })
  const context = { patientId, deviceName: 'WC01230001', source: 1 } as const
  return uploadResult(await keepBreathReport(result, cacheType, context), progress)
}

const waiting = () => unsentResults.of(patientId)

test.each([{ report: { id: 12 } }, { report: { id: '12' } }, { report_id: 12 }])(
  'on the phone until the back end answers %j',
  async (data) => {
    const found: number[] = []
    apiPost.mockImplementation(async () => {
      found.push((await waiting()).length)
      return new ApiResult({ code: 1, data })
    })
    expect(await save()).toEqual({ reportId: 12 })
    expect([...found, (await waiting()).length]).toEqual([1, 0])
  },
)

test('coughs that were taken stay no second time on the phone, report or not', async () => {
  apiPost.mockResolvedValue(new ApiResult({ code: 1, data: null }))
  expect(await save('CacheTypePCF')).toEqual({ reportId: undefined })
  expect(await waiting()).toEqual([])
})

test('what a plan is to hear stays on the phone when its test has gone', async () => {
  apiPost.mockResolvedValue(new ApiResult({ code: 1, data: { report_id: 12 } }))
  const progress = taskDone('CacheTypePlanTestOut', patientId, 703, 1)
  await save('CacheTypeTestOut', progress)
  expect(await waiting()).toMatchObject([{ id: progress.id }])
})

test.each([
  ['the network is gone', apiFailureResponse('网络不可用'), '网络不可用'],
  ['the back end refuses it', new ApiResult({ code: 0, message: '服务繁忙' }), '服务繁忙'],
  ['the back end names no report', new ApiResult({ code: 1, data: null }), undefined],
])('kept when %s, and sent later as it was the first time', async (_, reply, problem) => {
  apiPost.mockResolvedValue(reply)
  const { unsent, ...saved } = await save()
  expect(saved).toEqual({ problem })
  expect(await waiting()).toMatchObject([{ id: unsent!.id, type: 'CacheTypeTestOut' }])

  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3_600_000 })
  await uploadAllCacheData(patientId)
  const [first, second] = apiPost.mock.calls.map(([, body]) => JSON.stringify(body as JsonObject))
  expect(second).toBe(first)
})

test('nobody has to look on for minutes while it goes up, and it goes up once', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  let answer = (_: ApiResult) => {}
  apiPost.mockReturnValue(new Promise<ApiResult>((resolve) => (answer = resolve)))
  const saving = save()
  await vi.waitFor(() => expect(apiPost).toHaveBeenCalled())
  await vi.advanceTimersByTimeAsync(60_000)
  const { unsent, problem } = await saving
  expect(problem).toBe('服务器响应连接超时')
  expect(await checkHaveCacheAndShowDialog(patientId, ['CacheTypeTestOut'])).toBe(false)

  const again = uploadResult(unsent!)
  answer(new ApiResult({ code: 1, data: { report_id: 12 } }))
  expect(await again).toEqual({ reportId: 12 })
  expect(apiPost).toHaveBeenCalledOnce()
  expect(await waiting()).toEqual([])
})

test('on the phone before its curves are packed', async () => {
  packText.mockReturnValueOnce(new Promise(() => {}))
  void save()
  await vi.waitFor(async () => expect(await waiting()).toHaveLength(1))
})

test('kept when its curves can’t be packed', async () => {
  const packing = vi.spyOn(globalThis, 'btoa').mockImplementation(() => {
    throw new RangeError('out of memory')
  })
  expect(await save()).toHaveProperty('unsent')
  packing.mockRestore()
  expect(apiPost).not.toHaveBeenCalled()
  expect(await waiting()).toHaveLength(1)
})
