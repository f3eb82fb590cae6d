import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { apiPost } from '../../api'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { layerStack } from '../../ui/layers/LayerStack'
import { askUser, showAppDialog } from '../../ui/overlays/appDialog'
import { PkMatchDetailModel } from './PkMatchDetailModel'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))
vi.mock('../../ui/overlays/appDialog')
vi.stubGlobal('document', {})

const standIn = serveRequests()
let model: PkMatchDetailModel

beforeEach(async () => {
  vi.clearAllMocks()
  await beginUserSession(await standIn.token())
  model = new PkMatchDetailModel(testPage({ id: 1 }))
})
afterEach(() => {
  model.dispose()
  layerStack.set([])
  vi.useRealTimers()
})

async function start() {
  model.start()
  await vi.waitFor(() => expect(model.match.record).toBeDefined())
}

test('a match that goes on though its time is up is asked for once more, and not without end', async () => {
  vi.useFakeTimers({ toFake: ['setInterval'] })
  const data = { id: 1, status: 1, count: 2, seconds: 0 }
  await standIn.fail({ kind: 'answer', path: 'game/pk/info', code: 1, data, times: null })
  const asked = () => standIn.requests('game/pk/info')
  await start()
  await vi.waitFor(async () => expect(await asked()).toHaveLength(2))
  await vi.advanceTimersByTimeAsync(3000)
  expect(await asked()).toHaveLength(2)
})

test('whoever has joined without hearing of it is not asked to pay again', async () => {
  await start()
  await apiPost('game/pk/play', { id: 1 })
  await model.join()
  expect(model.match.record!.is_join).toBe(1)
  expect(askUser).not.toHaveBeenCalled()
})

test('nobody is asked to pay for a match that is full', async () => {
  await start()
  // Its time is up as well, so that it's loaded once more at once.
  const full = { id: 1, status: 1, seconds: 0, count: 3, max_players: 3, bet: 20 }
  await standIn.fail({ kind: 'answer', path: 'game/pk/info', code: 1, data: full, times: null })
  await model.join()
  expect(askUser).not.toHaveBeenCalled()
  expect(showAppDialog).toHaveBeenCalledWith(
    expect.objectContaining({ message: '此活动已满，去看看其他比赛吧' }),
  )
})

test.each([
  ['C', 0],
  ['D', 1],
  ['F', 1],
  [undefined, 0],
])('after a test of grade %s another one is offered %d times', async (grade, times) => {
  await start()
  vi.mocked(openPage).mockResolvedValue(grade)
  await model.takeTest()
  expect(showAppDialog).toHaveBeenCalledTimes(times)
})
