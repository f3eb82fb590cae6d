import { expect, test, vi } from 'vitest'
import type { DoneExercise } from '../../../measure/pages'
import { testPage } from '../../../navigation/testPage'
import type { VideoExercise } from '../pages'
import { VideoTaskModel } from './VideoTaskModel'

vi.mock('../planVideos', () => ({ fetchPlanVideos: async () => [] }))
vi.mock('../../../ui/overlays/appDialog', async (original) => ({
  ...(await original<object>()),
  askUser: async () => true,
}))

test.each([
  [undefined, { deviceTraining: false, times: 1, heartRateLow: 70, heartRateHigh: 130 }],
  [12, { deviceTraining: true, times: 12, heartRateLow: 0, heartRateHigh: 0 }],
])(
  'an exercise that stands for %s breaths on the trainer is reported so',
  async (trainingTimes, expected) => {
    const close = vi.fn<(done?: DoneExercise) => void>()
    const args = { planContentId: 7, name: '有氧步行', address: 'a', targetMinutes: 6, trainingTimes }
    const model = new VideoTaskModel(testPage<VideoExercise, DoneExercise>(args, close))
    model.run.limits = { oxygen: { lower: 90, upper: 100 }, rate: { lower: 70, upper: 130 } }
    await model.finish()
    expect(close).toHaveBeenCalledWith(
      expect.objectContaining({ planContentId: 7, targetMinutes: 6, breathId: 0, points: {}, ...expected }),
    )
    model.dispose()
  },
)

test('nobody else ends an exercise that rests', () => {
  vi.useFakeTimers({ toFake: ['performance'] })
  const args = { planContentId: 7, name: '有氧步行', address: 'a', targetMinutes: 6 }
  const model = new VideoTaskModel(testPage<VideoExercise, DoneExercise>(args))
  expect(model.isMeasuring).toBe(false)
  model.run.setPlaying(true)
  vi.advanceTimersByTime(1000)
  model.run.setPlaying(false)
  expect(model.isMeasuring).toBe(true)
  model.dispose()
  vi.useRealTimers()
})
