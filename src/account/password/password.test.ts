import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { beginUserSession, isLoggedIn } from '../../session/session'
import { toasts } from '../../ui/overlays/toast'
import { requestPasswordLogin, requestResetSmsCode } from '../requests'
import { ForgetPasswordModel } from './ForgetPasswordModel'
import { ResetPasswordModel } from './ResetPasswordModel'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

const standIn = serveRequests()
const phone = '13800000000'

beforeEach(async () => {
  await beginUserSession(await standIn.token(phone))
})

async function confirm(model: ForgetPasswordModel | ResetPasswordModel) {
  model.confirm()
  await vi.waitFor(() => expect(model.viewState).not.toBe('busy'))
}

test('changing the password needs the old one, and only a change logs out', async () => {
  const model = new ResetPasswordModel(testPage())
  model.form.set('oldPassword', 'wrong')
  model.form.set('password', 'Ombrix456')
  model.form.set('confirmation', 'Ombrix456')
  await confirm(model)
  expect(toasts.current()?.text).toBe('旧密码错误')
  expect(isLoggedIn()).toBe(true)

  model.form.set('oldPassword', 'Ombrix123')
  await confirm(model)
  expect(isLoggedIn()).toBe(false)
  expect((await requestPasswordLogin(phone, 'Ombrix456')).ok).toBe(true)
})

test('a reset for a given phone shows it masked and sends it whole; an empty form logs nobody out', async () => {
  const args = { phone, canInputPhone: false, fromLogin: false, fromSetting: true }
  const model = new ForgetPasswordModel(testPage(args))
  model.start()
  expect(model.form.values.phone).toBe('138****0000')
  await confirm(model)
  expect(model.form.errors).toMatchObject({ phone: undefined, code: '请输入验证码' })
  expect(isLoggedIn()).toBe(true)

  await passedCheckCode()
  model.form.set('code', await standIn.smsCode(phone))
  model.form.set('password', 'Ombrix456')
  model.form.set('confirmation', 'Ombrix456')
  await confirm(model)
  expect(isLoggedIn()).toBe(false)
  expect((await requestPasswordLogin(phone, 'Ombrix456')).ok).toBe(true)
})

async function passedCheckCode() {
  const page = await fetch(new URL('http://localhost/api/appcommon/sms/person-machine'))
  const token = /token=([\w-]+)/.exec(await page.text())?.[1] ?? ''
  expect((await requestResetSmsCode(phone, { token, sig: '' })).ok).toBe(true)
}
