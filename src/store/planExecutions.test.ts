import { afterEach, expect, test, vi } from 'vitest'
import { ApiResult, apiFailureResponse } from '../api'
import { sendPlanExecution } from './planExecutions'

const api = vi.hoisted(() => ({ apiGet: vi.fn(), apiPost: vi.fn() }))
vi.mock('../api', async (original) => ({ ...(await original<object>()), ...api }))

afterEach(() => void vi.useRealTimers())

const done = new ApiResult({ code: 1 })
const lost = apiFailureResponse()
const planConfig = { id: 31, key: 'model_7' }

function planWith(model_7?: number) {
  const tasks = { list: [{ tasks: [{ planConfig }] }] }
  return new ApiResult({ code: 1, data: { tasks, completeCondition: { today: { model_7 } } } })
}

test.each([
  ['more is done than before', planWith(), planWith(50), 0, 1],
  ['no more is done than before', planWith(50), planWith(50), 0, 2],
  ['all was done before', planWith(100), planWith(100), 0, 2],
  ['more is done, but on another day', planWith(), planWith(50), 1, 2],
  ['nobody knows what was done before', done, planWith(50), 0, 2],
  ['nobody knows what is done now', planWith(), lost, 0, 1],
])(
  'after a lost answer, where %s, an execution is sent again or not',
  async (_, before, after, days, times) => {
    api.apiPost.mockReset().mockResolvedValueOnce(lost).mockResolvedValue(done)
    api.apiGet.mockReset().mockResolvedValueOnce(before).mockResolvedValue(after)
    const id = crypto.randomUUID()
    const send = () => sendPlanExecution({ jzrid: 7, plan_content_id: 31, times: 1 }, id)
    expect(await send()).toBe(lost)
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + days * 86_400_000 })
    expect((await send()).ok).toBe(after.ok)
    expect(api.apiPost).toHaveBeenCalledTimes(times)
  },
)
