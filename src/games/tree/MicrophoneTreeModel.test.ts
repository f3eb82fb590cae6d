import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { userCenter } from '../../session/UserCenterModel'
import { layerStack } from '../../ui/layers/LayerStack'
import { MicrophoneTreeModel } from './MicrophoneTreeModel'
import * as trialDone from './showTrialDone'

const REWARD = 'breath/mike/addintrgral'
const standIn = serveRequests()
const shown = vi.spyOn(trialDone, 'showTrialDone')
const close = vi.fn()
let beans: number

beforeEach(async () => {
  vi.clearAllMocks()
  layerStack.set([])
  await beginUserSession(await standIn.token())
  await userCenter.load()
  beans = userCenter.currentUser!.jifen!
})

const leave = () => new MicrophoneTreeModel(testPage(undefined, close)).back()
const hasTheBeans = () => vi.waitFor(() => expect(userCenter.currentUser!.jifen).toBe(beans + 2))

test('who may not shop leaves without a reward', async () => {
  userCenter.setUser({ ...userCenter.currentUser!, shop_status: 0 })
  leave()
  expect(close).toHaveBeenCalled()
  expect(await standIn.requests(REWARD)).toEqual([])
})

test('who is refused a reward has done the trial all the same', async () => {
  await standIn.fail({ path: REWARD, kind: 'answer', code: 0 })
  leave()
  await vi.waitFor(() => expect(shown).toHaveBeenCalledWith(expect.objectContaining({ beans: 0 })))
  expect(close).not.toHaveBeenCalled()
})

test('a reward whose answer is lost keeps nobody, and is theirs', async () => {
  standIn.loseAnswer(REWARD)
  leave()
  await vi.waitFor(() => expect(close).toHaveBeenCalled())
  expect(shown).not.toHaveBeenCalled()
  await hasTheBeans()
})

test('who doesn’t wait for the reward leaves, and gets it', async () => {
  const answer = standIn.holdAnswer(REWARD)
  leave()
  layerStack.top!.back()
  await vi.waitFor(() => expect(close).toHaveBeenCalled())
  await answer()
  await hasTheBeans()
  expect(shown).not.toHaveBeenCalled()
})
