import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { readToken } from '../../api'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { readStoredBool, readStoredString } from '../../platform/stored'
import { patients } from '../../session/patients'
import { endSession, isLoggedIn } from '../../session/session'
import { userCenter } from '../../session/UserCenterModel'
import { toasts } from '../../ui/overlays/toast'
import { LoginModel } from './LoginModel'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

const standIn = serveRequests()
const opened = () => vi.mocked(openPage).mock.lastCall?.[0].name
let model: LoginModel

beforeEach(() => {
  endSession()
  vi.mocked(openPage).mockClear()
  model = new LoginModel(testPage())
  model.setAgreed(true)
})

async function logIn(fields: { phone: string; password?: string; code?: string }) {
  for (const [name, value] of Object.entries(fields)) model.form.set(name as 'phone', value)
  model.useCodeLogin = 'code' in fields
  model.logIn()
  await vi.waitFor(() => expect(model.viewState).not.toBe('busy'))
}

const known = { phone: '13800000000', password: 'Ombrix123' }

test('a password login leaves the user, the token and whom they measure behind', async () => {
  await logIn(known)

  expect(opened()).toBe('HomePage')
  expect(isLoggedIn()).toBe(true)
  expect(readToken()).not.toBe('')
  expect(userCenter.currentUser?.username).toBe(known.phone)
  expect(patients.current).toBeDefined()
  expect(readStoredString('username')).toBe(known.phone)
})

test('a login without the user’s record leaves nobody logged in', async () => {
  await standIn.fail({ kind: 'answer', path: 'user/getuserinfo', code: 0, message: '服务繁忙' })
  await logIn(known)

  expect(toasts.current()?.text).toBe('服务繁忙')
  expect(opened()).toBeUndefined()
  expect(isLoggedIn()).toBe(false)
  expect(readToken()).toBe('')
})

test.each(['user/login', 'user/getuserinfo', 'veridaza/family/contact'])(
  'who leaves the page before %s has answered is not logged in',
  async (path) => {
    const letGo = standIn.holdAnswer(path)
    const login = logIn(known)
    await vi.waitFor(async () => expect(await standIn.requests(path)).toHaveLength(1))
    model.dispose()
    expect(isLoggedIn()).toBe(false)
    letGo()
    await login

    expect(opened()).toBeUndefined()
    expect(isLoggedIn()).toBe(false)
    expect(readToken()).toBe('')
  },
)

test('a wrong password says so and can be typed again', async () => {
  await logIn({ ...known, password: 'Ombrix124' })
  expect(toasts.current()?.text).toBe('账号或密码错误')
  await logIn(known)
  expect(opened()).toBe('HomePage')
})

test('a new phone gets an account by its first code, and nobody of the last user’s family', async () => {
  await logIn(known)
  endSession()
  const phone = '13911112222'
  model.form.set('phone', phone)
  await model.sms.send()
  await logIn({ phone, code: await standIn.smsCode(phone) })

  expect(opened()).toBe('FirstSettingPage')
  expect(readStoredBool('newregist')).toBe(true)
  expect(patients.current).toBeUndefined()
})

test('nothing is sent before the user agrees and the code can be one', async () => {
  model.setAgreed(false)
  await logIn(known)
  model.setAgreed(true)
  await logIn({ phone: known.phone, code: '123' })
  expect(toasts.current()?.text).toBe('验证码错误')
  expect(await standIn.requests('user/')).toEqual([])
})
