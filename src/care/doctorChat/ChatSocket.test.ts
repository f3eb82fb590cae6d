import { beforeEach, expect, test, vi } from 'vitest'
import { saveUserId } from '../../api/identity'
import { ChatSocket } from './ChatSocket'
import { TestSocket } from './testSocket'

const heard = vi.fn()
const socket = () =>
  new ChatSocket({
    connected: () => heard('connected'),
    received: (message) => heard(message),
    lost: (wasConnected) => heard(wasConnected ? 'ended' : 'failed'),
  })

const accepted = { control_id: 4, ret: 0, msg: 'ok' }
const refused = { control_id: 4, ret: 1, msg: 'refused' }
const answer = { control_id: 2, type: 1, content: '您好', session_id: '1' }

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('location', { href: 'https://app.example/' })
  TestSocket.made = []
  heard.mockClear()
  saveUserId(7)
})

/** What can happen to the line, by the names in the record of a talk. */
const events: Record<string, (line: ChatSocket) => void> = {
  open: () => TestSocket.last.onopen?.(),
  accepted: () => TestSocket.last.say(accepted),
  refused: () => TestSocket.last.say(refused),
  answer: () => TestSocket.last.say(answer),
  garbage: () => TestSocket.last.say('<html>'),
  ends: () => TestSocket.last.end(),
  '2.9 s': () => vi.advanceTimersByTime(2_900),
  '3 s': () => vi.advanceTimersByTime(3_000),
  '15 s': () => vi.advanceTimersByTime(15_000),
  speaks: (line) => line.ensureConnected(),
  comesBack: (line) => line.renew(),
  leaves: (line) => line.close(),
}

test.each([
  ['open accepted answer', 1, ['connected', answer]],
  ['open accepted garbage answer', 1, ['connected', {}, answer]],
  ['open refused 2.9 s', 1, ['connected', 'ended']],
  ['open refused 3 s open accepted', 2, ['connected', 'ended', 'connected']],
  ['ends 3 s ends 3 s open', 3, ['failed', 'failed', 'connected']],
  ['15 s 3 s open 15 s', 2, ['failed', 'connected']],
  ['ends speaks open 3 s', 2, ['failed', 'connected']],
  ['open speaks', 1, ['connected']],
  ['open comesBack open', 2, ['connected', 'connected']],
  ['open ends leaves 3 s', 1, ['connected', 'ended']],
  ['leaves open ends 3 s', 1, []],
])('%s: %i connections', (record, connections, expected) => {
  const line = socket()
  line.connect()
  for (const name of record.match(/\d\S* s|\S+/g)!) events[name]!(line)
  expect(heard.mock.calls.flat()).toEqual(expected)
  expect(TestSocket.made).toHaveLength(connections)
  // Only the newest one stays open.
  expect(TestSocket.made.slice(0, -1).some(({ isOpen }) => isOpen)).toBe(false)
})

test('the user is told to every new connection, before anything else, and by nothing but the id', () => {
  const line = socket()
  line.connect()
  expect(TestSocket.last.address.href).toBe('wss://app.example/websocket')
  expect(line.send({ content: '太早' })).toBe(false)
  TestSocket.last.onopen?.()
  expect(line.send({ content: '在吗' })).toBe(true)
  expect(TestSocket.last.sent).toEqual(['{"control_id":4,"userid":7}', '{"content":"在吗"}'])
  TestSocket.last.end()
  expect(line.send({ content: '断了' })).toBe(false)
})

test('sixty attempts in a row are enough; an accepted one or the returning user starts the count anew', () => {
  const line = socket()
  line.connect()
  const refuse = (times: number) => {
    for (let time = 0; time < times; time++) {
      TestSocket.last.onopen?.()
      TestSocket.last.say(refused)
      vi.advanceTimersByTime(3_000)
    }
  }
  refuse(59)
  TestSocket.last.say(accepted)
  refuse(100)
  expect(TestSocket.made).toHaveLength(1 + 59 + 60)
  line.ensureConnected()
  refuse(1)
  expect(TestSocket.made).toHaveLength(1 + 59 + 60 + 2)
})
