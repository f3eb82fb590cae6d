import { expect, test, vi } from 'vitest'
import { openPage } from '../../app/navigation/navigator'
import { layerStack } from '../../ui/layers/LayerStack'
import { textOnTop } from '../../ui/layers/testText'
import { UserInfo } from '../../user/records/UserInfo'
import { UserHomePage } from '../pages'
import { openMember } from './openMember'

vi.mock(import('../../app/navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))
vi.mock(import('../../app/UserCenterModel'), async (original) => ({
  ...(await original()),
  readUserId: () => 7,
}))

test('users find themselves on their own page; of others they first read who they are', () => {
  const member = { nickname: '小满', c_role: '1', question_count: 2, content_count: 5, day: 33 }
  openMember(UserInfo.fromJson({ ...member, id: 7 }))
  expect(openPage).toHaveBeenCalledExactlyOnceWith(UserHomePage, { userId: 7 })
  expect(layerStack.top).toBeUndefined()

  openMember(UserInfo.fromJson({ ...member, id: 8 }))
  expect(textOnTop()?.replace(/\s+/g, '')).toBe('小满提问2发帖5他已经加入圈子33天了访问TA的个人主页')
  expect(openPage).toHaveBeenCalledOnce()
})
