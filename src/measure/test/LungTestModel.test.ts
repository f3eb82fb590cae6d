import 'fake-indexeddb/auto'
import '../../platform/testLocks'
import { beforeEach, expect, test, vi } from 'vitest'
import { testPage } from '../../app/navigation/testPage'
import { deviceManager } from '../../device'
import { setDevicePromptSound } from '../../media/speech'
import { taskDone, unsentResult, unsentResults } from '../../store'
import { layerStack } from '../../ui/layers/LayerStack'
import { exhalation } from '../breath/testBreaths'
import type { LungTestArgs, TestVisit } from '../pages'
import type { SavedReport } from '../trainer/saveResult'
import { LungTestModel } from './LungTestModel'

const saveResult = vi.hoisted(() => vi.fn())
const uploadResult = vi.hoisted(() => vi.fn())
const askAfterLungTest = vi.hoisted(() => vi.fn())
const askUser = vi.hoisted(() => vi.fn(async () => true))
vi.mock('../trainer/saveResult', async (original) => ({
  ...(await original<object>()),
  saveResult,
  uploadResult,
}))
vi.mock('../../api', async (original) => ({ ...(await original<object>()), apiGet: vi.fn() }))
vi.mock('./lungTestDialog', () => ({ askAfterLungTest }))
vi.mock('../../ui/overlays/appDialog', async (original) => ({ ...(await original<object>()), askUser }))

const progress = taskDone('CacheTypePlanTestIn', 1, 703, 1)
let closedWith: unknown[]

beforeEach(() => {
  closedWith = []
  layerStack.set([])
  setDevicePromptSound(false)
  deviceManager.connections.tovu.connected = true
  saveResult.mockReset().mockResolvedValue({ reportId: 9 })
  askUser.mockClear()
  askAfterLungTest.mockReset().mockResolvedValue('goOn')
})

function opened(args: LungTestArgs): LungTestModel {
  const close = (result: unknown) => {
    closedWith.push(result)
    model.dispose()
  }
  const model = new LungTestModel(testPage(args, close))
  return model
}

function blowThrice({ test }: LungTestModel) {
  for (const remaining of [2, 1, 0]) {
    for (const [point, flow] of exhalation(6, 320).entries()) {
      test.onBreathePoint(3 - remaining, point, 10, flow)
    }
    test.onBreathMode(test.trainModel, 3, remaining)
  }
}

test.each<[LungTestArgs, unknown]>([
  [
    { firstTestKind: 2, answer: 'visit', groupKey: 'g' },
    { id: '9', isall: 3, result: 'A', group_key: 'g' },
  ],
  [{ firstTestKind: 2, answer: 'peakFlow' }, 6],
  [{ firstTestKind: 1, progress }, true],
  [{ firstTestKind: 1 }, undefined],
])('a finished test for %j closes with %j', async (args, result) => {
  blowThrice(opened(args))
  await vi.waitFor(() => expect(closedWith).toEqual([result]))
  expect(saveResult.mock.calls[0]![2]).toMatchObject({ source: args.progress ? 9 : 1 })
})

test('the result goes up once, also when the patient takes the loading box away and comes back to it', async () => {
  let answer = (_: SavedReport) => {}
  saveResult.mockReturnValue(
    new Promise((resolve) => {
      answer = resolve
    }),
  )
  askAfterLungTest.mockResolvedValue(undefined)
  const model = opened({ firstTestKind: 2, answer: 'visit' })
  blowThrice(model)
  layerStack.top!.back()
  await new Promise((resolve) => setTimeout(resolve))
  expect(layerStack.layers).toEqual([])
  model.requestLungTestExit()
  answer({ reportId: 9 })
  await vi.waitFor(() => expect(askAfterLungTest).toHaveBeenCalledOnce())
  await Promise.resolve()
  model.requestLungTestExit()
  await vi.waitFor(() => expect(askAfterLungTest).toHaveBeenCalledTimes(2))
  expect(saveResult).toHaveBeenCalledOnce()
})

test('a result that could be neither sent nor kept is sent again, and not lost by the back key', async () => {
  saveResult.mockResolvedValueOnce({ unsent: unsentResult('CacheTypeTestOut', 1, {}) })
  const keep = vi.spyOn(unsentResults, 'keep').mockRejectedValueOnce(new Error('no room'))
  const model = opened({ firstTestKind: 2, answer: 'visit' })
  blowThrice(model)
  await vi.waitFor(() => expect(keep).toHaveBeenCalled())
  await new Promise((resolve) => setTimeout(resolve))
  askUser.mockResolvedValueOnce(false)
  model.back()
  expect(askUser).toHaveBeenCalledWith(expect.objectContaining({ cancelText: '重新保存' }))
  await vi.waitFor(() => expect(closedWith).toMatchObject([{ id: '9' }]))
})

test('with a test that waits on the phone waits what its plan is to hear', async () => {
  const unsent = unsentResult('CacheTypeTestIn', 1, {})
  saveResult.mockResolvedValue({ unsent })
  blowThrice(opened({ firstTestKind: 1, progress }))
  await vi.waitFor(() => expect(closedWith).toEqual([undefined]))
  expect(askUser).toHaveBeenCalledOnce()
  expect((await unsentResults.of(1)).map(({ id }) => id)).toEqual([unsent.id, progress.id])
})

test.each<[1 | 2, TestVisit]>([
  [1, { isall: 1 }],
  [2, { isall: 2, result: 'A' }],
])('leaving the second test tells that test %d is done', async (firstTestKind, visit) => {
  const model = opened({ firstTestKind, bothKinds: true, answer: 'visit' })
  blowThrice(model)
  await vi.waitFor(() => expect(model.kind).toBe(3 - firstTestKind))
  expect(model.test.triesLeft).toBe(3)
  expect(model.unfinishedVisit()).toEqual(visit)
  expect(closedWith).toEqual([])
})

test('the first test of a pair that waits on the phone goes up with the second, so that their report holds both', async () => {
  const unsent = unsentResult('CacheTypeTestIn', 1, {})
  saveResult.mockResolvedValueOnce({ unsent })
  const model = opened({ firstTestKind: 1, bothKinds: true, answer: 'visit' })
  blowThrice(model)
  await vi.waitFor(() => expect(model.kind).toBe(2))
  blowThrice(model)
  await vi.waitFor(() => expect(closedWith).toMatchObject([{ id: '9', isall: 3 }]))
  expect(uploadResult.mock.calls).toEqual([[unsent]])
})

test('a result is safe before the trainer can be lost, but no other test begins without one', async () => {
  const model = opened({ firstTestKind: 1, bothKinds: true, answer: 'visit' })
  blowThrice(model)
  model.test.trainerLost()
  deviceManager.connections.tovu.connected = false
  expect(closedWith).toEqual([])
  await vi.waitFor(() => expect(closedWith).toEqual([undefined]))
  expect(saveResult).toHaveBeenCalledOnce()
})
