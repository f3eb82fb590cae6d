import { expect, test, vi } from 'vitest'
import { saveUserId } from '../../api/identity'
import { openPage } from '../../navigation/navigator'
import { UserInfo } from '../../session/records/UserInfo'
import { layerStack } from '../../ui/layers/LayerStack'
import { textOnTop } from '../../ui/layers/testText'
import { UserHomePage } from '../pages'
import { openMember } from './openMember'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))
saveUserId(7)

test('users find themselves on their own page; of others they first read who they are', () => {
  const member = { nickname: '小满', c_role: '1', question_count: 2, content_count: 5, day: 33 }
  openMember(UserInfo.fromJson({ ...member, id: 7 }))
  expect(openPage).toHaveBeenCalledExactlyOnceWith(UserHomePage, { userId: 7 })
  expect(layerStack.top).toBeUndefined()

  openMember(UserInfo.fromJson({ ...member, id: 8 }))
  expect(textOnTop()?.replace(/\s+/g, '')).toBe('小满提问2发帖5他已经加入圈子33天了访问TA的个人主页')
  expect(openPage).toHaveBeenCalledOnce()
})
