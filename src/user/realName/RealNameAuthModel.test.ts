import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { userCenter } from '../../session/UserCenterModel'
import { toasts } from '../../ui/overlays/toast'
import { AccountRecord } from '../settings/AccountRecord'
import { RealNameAuthModel } from './RealNameAuthModel'
import { realNameProblem } from './realNameProblem'

const standIn = serveRequests()
const close = vi.fn()
const idNumber = '11010519491231002x'

beforeEach(async () => {
  await beginUserSession(await standIn.token())
  close.mockClear()
})

test.each([
  ['林', '1', '请完善信息'],
  ['林晓', idNumber.slice(1), '身份证号码格式不正确'],
  ['林晓', idNumber, undefined],
  ['林晓', `${idNumber} `, undefined],
])('of the name %j and the number %j the user is told %j', (name, number, problem) => {
  expect(realNameProblem(name, number)).toBe(problem)
})

test('a refusal leaves the page open; a legal name is registered once, and its number shows up nowhere', async () => {
  const open = () => {
    const record = AccountRecord.fromJson({ id: 7 })
    const model = new RealNameAuthModel(testPage({ record }, close))
    model.form.fill({ name: '林晓', idNumber })
    return model
  }
  const model = open()
  await standIn.fail({ kind: 'answer', path: 'user/usera-auth/userauth', code: 0, message: '', times: 1 })
  await model.submit()
  expect(toasts.current()?.text).toBe('认证失败')
  expect(close).not.toHaveBeenCalled()

  await model.submit()
  expect(close).toHaveBeenCalledExactlyOnceWith({ renzheng: 1, name: '林晓', idNum: idNumber })
  await vi.waitFor(() => expect(userCenter.currentUser?.name).toBe('林晓'))
  expect(JSON.stringify(await standIn.requests('user/'))).not.toContain(idNumber)

  await open().submit()
  expect(toasts.current()?.text).toBe('该账号已实名认证，请勿重复提交')
  expect(close).toHaveBeenCalledOnce()
})
