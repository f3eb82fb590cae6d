import { expect, test, vi } from 'vitest'
import { pointsRewards, showPointsRewardToast } from './pointsReward'

test('rewards are shown one after another, each for two seconds', () => {
  vi.useFakeTimers()
  showPointsRewardToast(0, 'nothing')
  showPointsRewardToast(5, 'task', 0)
  showPointsRewardToast(10, 'praise', 0)
  showPointsRewardToast(20, 'later', 5)

  const shown: (number | undefined)[] = []
  for (let second = 0; second < 8; second++) {
    vi.advanceTimersByTime(500)
    shown.push(pointsRewards.current?.amount)
    vi.advanceTimersByTime(500)
  }
  expect(shown).toEqual([5, 5, 10, 10, undefined, 20, 20, undefined])
  vi.useRealTimers()
})
