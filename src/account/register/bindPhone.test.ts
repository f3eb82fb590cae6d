import { expect, test } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { readStoredBool, writeStoredBool } from '../../platform/stored'
import { endSession, isLoggedIn } from '../../session/session'
import { userCenter } from '../../session/UserCenterModel'
import { requestSmsCode } from '../requests'
import { bindPhone } from './bindPhone'

const standIn = serveRequests()

test.each([
  { phone: '13800000000', account: 'known account', isNew: false },
  { phone: '13911112222', account: 'new account', isNew: true },
])('binding $phone logs its $account in', async ({ phone, account, isNew }) => {
  endSession()
  writeStoredBool('newregist', !isNew)
  await requestSmsCode(phone)

  expect(await bindPhone({ phone, code: 'wrong' }, 'wechat')).toBeUndefined()
  expect(isLoggedIn()).toBe(false)

  expect(await bindPhone({ phone, code: await standIn.smsCode(phone) }, 'wechat')).toBe(account)
  expect(userCenter.currentUser?.username).toBe(phone)
  expect(readStoredBool('newregist')).toBe(isNew)
})
