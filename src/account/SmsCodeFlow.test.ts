import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ApiResult } from '../api'
import { GivenUp } from '../platform/GivenUp'
import { pause } from '../platform/pause'
import { SlideCheckResult } from '../session/events'
import { fireEvent } from '../ui/events'
import { layerStack } from '../ui/layers/LayerStack'
import { toasts } from '../ui/overlays/toast'
import { SmsCodeFlow } from './SmsCodeFlow'

const phone = '13911112222'
const request = vi.fn<SmsCodeFlow['options']['request']>()
let flow: SmsCodeFlow

const answer = (code: number, message = '') => request.mockResolvedValueOnce(new ApiResult({ code, message }))
const passCheck = async () => {
  fireEvent(new SlideCheckResult('token', 'session', 'sig'))
  await vi.advanceTimersByTimeAsync(500)
}

beforeEach(() => {
  vi.useFakeTimers()
  request.mockReset()
  flow = new SmsCodeFlow({ phone: () => phone, request, canCheck: true })
})

afterEach(() => {
  flow.dispose()
  vi.useRealTimers()
})

test('a code that needs the person-machine check is asked for again once that is passed', async () => {
  answer(414)
  await flow.send()
  expect(flow).toMatchObject({ checkShown: true, countdown: 0 })

  answer(1)
  await passCheck()
  expect(request.mock.calls).toEqual([
    [phone, undefined],
    [phone, { token: 'token', sig: 'sig' }],
  ])
  expect(flow).toMatchObject({ checkShown: false, countdown: 60 })
})

test('a check that another page asked for sends no code from here, but helps the next one', async () => {
  await passCheck()
  expect(request).not.toHaveBeenCalled()

  answer(1)
  await flow.send()
  expect(request).toHaveBeenCalledWith(phone, { token: 'token', sig: 'sig' })
})

test('two taps send one code, and the next can be had when a minute has passed on the clock', async () => {
  answer(1)
  await Promise.all([flow.send(), flow.send()])
  await flow.send()
  expect(request).toHaveBeenCalledOnce()

  // The user reads the message in another app, and no timer runs meanwhile.
  vi.setSystemTime(Date.now() + 58_000)
  await vi.advanceTimersByTimeAsync(1000)
  expect(flow.countdown).toBe(1)
  await vi.advanceTimersByTimeAsync(1000)
  answer(1)
  await flow.send()
  expect(request).toHaveBeenCalledTimes(2)
})

test('who takes the loading box away and asks again waits for the same code', async () => {
  const login = new SmsCodeFlow({ phone: () => phone, request, canCheck: false })
  request.mockReturnValueOnce(pause(5000).then(() => new ApiResult({ code: 1 })))
  const givenUp = login.send()
  layerStack.top!.back()
  await expect(givenUp).rejects.toThrow(GivenUp)

  const again = login.send()
  expect(layerStack.layers).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(5000)
  await again
  expect(request).toHaveBeenCalledOnce()
  login.dispose()
})

test('a clock that is set back makes nobody wait longer', async () => {
  answer(1)
  await flow.send()
  vi.setSystemTime(Date.now() - 3_600_000)
  await vi.advanceTimersByTimeAsync(59_000)
  expect(flow.countdown).toBe(1)
})

test('a refusal says why, and another code can be asked for at once', async () => {
  answer(0, '该手机号已注册')
  await flow.send()
  expect(toasts.current()?.text).toBe('该手机号已注册')
  expect(flow.countdown).toBe(0)
})
