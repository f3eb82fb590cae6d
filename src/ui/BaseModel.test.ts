import { expect, test, vi } from 'vitest'
import { UserError } from '../platform/UserError'
import { BaseModel } from './BaseModel'

test.each([
  [new UserError('手机号已注册'), '手机号已注册'],
  [new TypeError("Cannot read properties of null (reading 'id')"), '数据返回错误，请重试！'],
])('of %s the user reads "%s"', (error, message) => {
  const model = new BaseModel()
  model.setError(error)
  expect(model.viewStateError).toEqual({ errorType: 'defaultError', message })
})

test('whoever fails to follow a change is reported, and keeps nobody else from hearing of it', () => {
  const report = vi.fn()
  vi.stubGlobal('reportError', report)
  const model = new BaseModel()
  const fault = new Error('broken view')
  model.subscribe(() => {
    throw fault
  })
  const heard = vi.fn()
  model.subscribe(heard)
  model.notify()
  expect(heard).toHaveBeenCalledOnce()
  expect(report).toHaveBeenCalledExactlyOnceWith(fault)
})
