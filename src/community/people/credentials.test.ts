import { expect, test } from 'vitest'
import { UserInfo } from '../../session/records/UserInfo'
import { CommunityUserSummary } from './CommunityUserSummary'
import {
  articleAuthorCredentials,
  authorCredentialTexts,
  type Credentials,
  homeTitleLine,
  userTitleLine,
} from './credentials'
import { UserHomeRecord } from './UserHomeRecord'

const named = (position: string | null, department: string | null, hospital: string | null) => ({
  renzheng: '1',
  categoryPosition: { title: position },
  categoryDepartment: { title: department },
  hospitalName: { name: hospital },
})
const all = named('主任医师', '呼吸内科', '朝晖医院')
const full = '主任医师 | 呼吸内科/朝晖医院'

/** What feeds, articles, lists of people and people's own pages say. */
test.each([
  ['a doctor', { c_role: '2', role_sub: 0, doctor: all }, [full, full, full, full]],
  ['another role', { c_role: '2', role_sub: 1, doctor: all }, ['/', '/', '/', '/']],
  ['no role below', { c_role: '2', doctor: all }, ['/', '/', '/', '/']],
  ['not certified', { c_role: '2', role_sub: 0, doctor: { ...all, renzheng: '3' } }, [full, full, full, '/']],
  [
    'no hospital',
    { c_role: '2', role_sub: 0, doctor: named('主任医师', '呼吸内科', null) },
    ['/', '/', '/', '/'],
  ],
  [
    'an empty hospital',
    { c_role: '2', role_sub: 0, doctor: named('主任医师', '呼吸内科', '') },
    ['主任医师 | 呼吸内科/', '/', '/', '主任医师 | 呼吸内科/'],
  ],
  [
    'empty names',
    { c_role: '2', role_sub: 0, doctor: named('', '', '朝晖医院') },
    ['/朝晖医院', '/', '/', ' | /朝晖医院'],
  ],
  ['an agent', { c_role: '3', role_sub: 0, agent: { company: '康复器材' } }, Array(4).fill('/康复器材')],
  ['an agent alone', { c_role: '3', role_sub: 0 }, Array(4).fill('/')],
])('%s', (_, user, expected) => {
  const lines = [
    authorCredentialTexts({ user: UserInfo.fromJson(user) }),
    articleAuthorCredentials(CommunityUserSummary.fromJson(user)),
    userTitleLine(UserInfo.fromJson(user)),
    homeTitleLine(UserHomeRecord.fromJson({ ...user, role: Number(user.c_role) })),
  ]
  expect(lines.map(({ bm, yy }: Credentials) => `${bm}/${yy}`)).toEqual(expected)
})
