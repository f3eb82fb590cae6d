import { expect, test } from 'vitest'
import { serveRequests } from '../../../../standin/testing'
import { beginSession } from '../../../api/identity'
import { fetchPlanLimits } from './planLimits'

const standIn = serveRequests()

test.each([
  [[], [90, 100], [60, 255]],
  [
    [
      { field: 'bRate', min: '100', max: 150 },
      { field: 'bOxygen', min: 88, max: '99' },
      { field: 'bWeight', min: 1, max: 2 },
    ],
    [88, 99],
    [100, 150],
  ],
  // Each would raise the alarm at every pulse.
  [[{ field: 'bRate', min: '', max: 'none' }], [90, 100], [60, 255]],
  [
    [{ field: 'bRate', min: 80, max: '0' }, 'odd', { field: 7 }],
    [90, 100],
    [80, 255],
  ],
])('of the limits %j each that can’t be read is the standard one', async (data, oxygen, rate) => {
  beginSession(await standIn.token())
  await standIn.fail({ kind: 'answer', path: 'partner/prescribe-health/plan-bound-data', code: 1, data })
  const limits = await fetchPlanLimits(1, new AbortController().signal)
  expect(Object.values(limits).map(({ lower, upper }) => [lower, upper])).toEqual([oxygen, rate])
})
