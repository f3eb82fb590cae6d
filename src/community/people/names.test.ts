import { expect, test } from 'vitest'
import { UserInfo } from '../../session/records/UserInfo'
import { authorDisplayName, commentDisplayName, memberDisplayName, tagFeedAuthorName } from './names'

test.each([
  [{ c_role: '2', name: '王建国', nickname: '老王' }, '王建国', '王建国', '老王'],
  [{ c_role: '1', name: '13800000000', nickname: '小满' }, '小满', '小满', '小满'],
  [{ c_role: '0', nickname: '小满' }, '小满', '', ''],
  [{ c_role: '2', name: '王建国', cancel: 2 }, '已重置', '已重置', '已重置'],
  [{ c_role: '2' }, '', '', ''],
])('%j is called %s, beside a tag %s, as a member %s', (record, author, tagAuthor, member) => {
  const user = UserInfo.fromJson(record)
  const names = [authorDisplayName({ user }), tagFeedAuthorName({ user }), memberDisplayName(user)]
  expect(names).toEqual([author, tagAuthor, member])
})

test('in comments the user is "我", and nobody is while nobody is logged in', () => {
  const user = UserInfo.fromJson({ id: 7, c_role: '1', nickname: '小满', cancel: 2 })
  expect([7, 8, 0].map((viewer) => commentDisplayName(user, viewer))).toEqual(['我', '已重置', '已重置'])
  expect(commentDisplayName(user, 8, true)).toBe('小满')
})
