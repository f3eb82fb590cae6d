import { expect, test, vi } from 'vitest'
import { readCommand, tokenCallback } from './readCommand'

vi.stubGlobal('location', new URL('https://app.example/'))
vi.mock(import('../../platform/config'), async (original) => {
  const { config } = await original()
  return { config: { ...config, apiHost: 'https://api.example/v1/', webHost: 'https://h5.example/' } }
})

const frame = {} as Window

test.each([
  ['another window', {}, 'https://h5.example', 'tovu://goto/home'],
  ['a foreign page in the frame', frame, 'https://h5.example.evil.example', 'tovu://goto/home'],
  ['the same host without encryption', frame, 'http://h5.example', 'tovu://goto/home'],
  ['something else than a text', frame, 'https://h5.example', { command: 'tovu://goto/home' }],
  ['another scheme', frame, 'https://h5.example', 'javascript:alert(1)'],
  ['what only begins like one', frame, 'https://h5.example', 'js:/tovuto?type=report'],
])('ignores %s', (_, source, origin, data) => {
  expect(readCommand({ source: source as Window, origin, data }, frame)).toBeUndefined()
})

test('reads a command of the back end with its parameters', () => {
  const data = 'tovu://thirdproduct/accept?invite_code=A%26B&next=a?b'
  const message = readCommand({ source: frame, origin: 'https://api.example', data }, frame)
  expect(message?.command).toBe('tovu://thirdproduct/accept')
  expect(Object.fromEntries(message!.parameters)).toEqual({ invite_code: 'A&B', next: 'a?b' })
})

test('reads the command of an assessment', () => {
  const message = readCommand(
    { source: frame, origin: 'https://h5.example', data: 'js:/tovu?type=report' },
    frame,
  )
  expect(message).toEqual({ command: 'js:/tovu', parameters: new URLSearchParams('type=report') })
})

test.each([
  ['setToken', 'setToken'],
  ['alert(1);setToken', undefined],
  ['a.b', undefined],
  ['', undefined],
])('the token goes to a function named %j: %j', (callback, name) => {
  const parameters = new URLSearchParams({ callback })
  expect(tokenCallback({ command: 'tovu://user/token', parameters })).toBe(name)
})
