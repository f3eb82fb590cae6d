import { expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { FirstSettingModel } from './FirstSettingModel'
import { FollowTagsSelectModel } from './FollowTagsSelectModel'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

const standIn = serveRequests()

function finishFirstSetting() {
  const model = new FirstSettingModel(testPage())
  model.avatar = 'images/upload/1.png'
  model.finish()
  return model
}

function enterWithAreas() {
  const model = new FollowTagsSelectModel(testPage())
  model.enter()
  return model
}

test.each([finishFirstSetting, enterWithAreas])(
  '%o leads home, unless the user has left before their record has come',
  async (begin) => {
    await beginUserSession(await standIn.token())
    begin()
    await vi.waitFor(() => expect(openPage).toHaveBeenCalledOnce())

    const letGo = standIn.holdAnswer('user/getuserinfo')
    const before = (await standIn.requests('user/getuserinfo')).length
    const model = begin()
    await vi.waitFor(async () => expect(await standIn.requests('user/getuserinfo')).toHaveLength(before + 1))
    model.dispose()
    await letGo()
    await vi.waitFor(() => expect(model.viewState).toBe('idle'))
    expect(openPage).toHaveBeenCalledOnce()
    vi.mocked(openPage).mockClear()
  },
)
