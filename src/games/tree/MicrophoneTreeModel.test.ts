import { expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { userCenter } from '../../session/UserCenterModel'
import { MicrophoneTreeModel } from './MicrophoneTreeModel'

const REWARD = 'breath/mike/addintrgral'
const standIn = serveRequests()

test.each([
  ['who may not shop leaves without a reward', 0, 0],
  ['a reward that can’t be told keeps nobody', 1, 1],
])('%s', async (_, shop_status, asked) => {
  await beginUserSession(await standIn.token())
  await userCenter.load()
  userCenter.setUser({ ...userCenter.currentUser!, shop_status })
  await standIn.fail({ path: REWARD, kind: 'answer', code: 0 })
  const close = vi.fn()
  new MicrophoneTreeModel(testPage(undefined, close)).back()
  await vi.waitFor(() => expect(close).toHaveBeenCalled())
  expect(await standIn.requests(REWARD)).toHaveLength(asked)
})
