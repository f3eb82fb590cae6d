import 'fake-indexeddb/auto'
import { beforeEach, expect, test, vi } from 'vitest'
import { ApiResult, apiFailureResponse, type JsonObject } from '../../api'
import { type CacheType, unsentResults } from '../../store'
import { readBody, UnsentResults } from '../../store/unsent/UnsentResults'
import { layerStack } from '../../ui/layers/LayerStack'
import { toasts } from '../../ui/overlays/toast'
import { DeviceBreathResult, TrainModel } from '../breath'
import { breathOf, exhalation } from '../breath/testBreaths'
import { saveTestResult } from './saveTestResult'

const apiPost = vi.hoisted(() => vi.fn())
vi.mock('../../api', async (original) => ({ ...(await original<object>()), apiPost }))

let patientId = 0
beforeEach(() => {
  patientId++
  apiPost.mockReset()
})

function save(cacheType: CacheType = 'CacheTypeTestOut') {
  const trials = [6, 5.9, 6.1].map((peakFlow) => breathOf(exhalation(peakFlow, 320)))
  const result = new DeviceBreathResult({ train_model: TrainModel.exhaleTest, trials })
  return saveTestResult(result, cacheType, { patientId, deviceName: 'WC01230001', source: 1 })
}

const waiting = () => unsentResults.of(patientId).map(readBody)

test.each([{ report: { id: 12 } }, { report: { id: '12' } }, { report_id: 12 }])(
  'saved as %j',
  async (data) => {
    apiPost.mockResolvedValue(new ApiResult({ code: 1, data }))
    expect(await save()).toEqual({ reportId: 12 })
    expect(waiting()).toEqual([])
  },
)

test('coughs that were taken stay no second time on the phone, report or not', async () => {
  apiPost.mockResolvedValue(new ApiResult({ code: 1, data: null }))
  expect(await save('CacheTypePCF')).toEqual({ reportId: undefined })
  expect(waiting()).toEqual([])
})

test.each([
  ['the network is gone', apiFailureResponse('网络不可用'), '网络不可用'],
  ['the back end refuses it', new ApiResult({ code: 0, message: '服务繁忙' }), '服务繁忙'],
  ['the back end names no report', new ApiResult({ code: 1, data: null }), '保存数据失败'],
])('kept on the phone as it was sent when %s', async (_, reply, text) => {
  apiPost.mockResolvedValue(reply)
  expect(await save()).toMatchObject({ unsent: { personId: patientId, type: 'CacheTypeTestOut' } })
  expect(waiting()).toEqual([apiPost.mock.calls[0]![1]])
  expect(toasts.current()?.text).toBe(text)
  expect(layerStack.layers).toEqual([])
})

test('on the phone before it is sent, so that closing the app on the way loses nothing', async () => {
  const found: number[] = []
  const afterRestart = async () => {
    const results = new UnsentResults()
    await results.load()
    found.push(results.of(patientId).length, waiting().length)
  }
  apiPost.mockImplementation(async () => {
    await afterRestart()
    return new ApiResult({ code: 1, data: { report_id: 12 } })
  })
  await save()
  await afterRestart()
  expect(found).toEqual([1, 0, 0, 0])
})

test('kept with plain curves when they can’t be packed', async () => {
  vi.spyOn(globalThis, 'btoa').mockImplementationOnce(() => {
    throw new RangeError('out of memory')
  })
  await save()
  expect(apiPost).not.toHaveBeenCalled()
  expect((waiting()[0] as { pointArray: JsonObject[] }).pointArray).toHaveLength(3)
  expect(layerStack.layers).toEqual([])
})
