import { expect, test, vi } from 'vitest'
import { UserError } from '../platform/UserError'
import { ApiResult, apiFailureResponse } from './ApiResult'
import { type LostTry, SureSender } from './SureSender'

const saved = new ApiResult({ code: 1 })
const refused = new ApiResult({ code: 0, message: 'no' })
const lost = apiFailureResponse('lost')

test.each([
  ['was saved', saved, undefined, 2],
  ['was refused', refused, undefined, 2],
  ['got lost, and has arrived', lost, async () => saved, 1],
  ['got lost, and has surely arrived', lost, async () => true, 1],
  ['got lost, and has not arrived', lost, async () => undefined, 2],
  ['got lost, and may have arrived', lost, async () => lost, 1],
  ['got lost, and cannot be looked for', lost, () => Promise.reject(new UserError('no network')), 1],
])('after a try that %s another one sends what is missing', async (_, answer, look, sent) => {
  const findArrived = vi.fn(look ?? (async () => undefined))
  const sender = new SureSender<string>(findArrived)
  const post = vi.fn(async () => answer)
  await sender.send('first', post)
  await sender.send('second', post)
  expect(post).toHaveBeenCalledTimes(sent)
  expect(findArrived).toHaveBeenCalledTimes(look ? 1 : 0)
})

test('a try stays in doubt until the look for it works', async () => {
  const findArrived = vi.fn(async (_: LostTry<string>) => lost)
  const sender = new SureSender<string>(findArrived)
  const post = vi.fn(async () => lost)
  for (const text of ['first', 'second', 'third']) await sender.send(text, post)
  expect(findArrived.mock.calls.map(([{ sent }]) => sent)).toEqual(['first', 'first'])
  findArrived.mockResolvedValue(saved)
  expect(await sender.send('fourth', post)).toBe(saved)
  expect(post).toHaveBeenCalledTimes(1)
  await sender.send('fifth', post)
  expect(post).toHaveBeenCalledTimes(2)
})

test('with a memory of its own a try stays in doubt after the app was closed', async () => {
  const memory = {}
  new SureSender<string>(async () => undefined, memory).send('first', () => new Promise(() => {}))
  const post = vi.fn()
  await vi.waitFor(() => expect(memory).toHaveProperty('lost.sent', 'first'))
  expect(await new SureSender<string>(async () => saved, memory).send('second', post)).toBe(saved)
  expect(post).not.toHaveBeenCalled()
})
