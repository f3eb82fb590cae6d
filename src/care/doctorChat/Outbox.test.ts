import '../../platform/testCaches'
import { beforeEach, expect, test, vi } from 'vitest'
import { saveUserId } from '../../api/identity'
import { Outbox } from './Outbox'
import type { Talk } from './Talk'
import { TalkFiles } from './TalkFiles'

const start = Date.now()

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] })
  saveUserId(7)
})

const photo = new File(['a'], 'a.png')
const sentPhoto = { kind: 2, content: 'key', md5: 'a1' }

/** A history of these texts and files, all by the patient. */
const talk = (...said: (string | object)[]): Talk => ({
  chat: {} as Talk['chat'],
  entries: said.map((one, id) => {
    const entry = typeof one === 'string' ? { kind: 1, content: one } : one
    return { id: String(id), sender: '7', ...entry } as Talk['entries'][0]
  }),
  asked: Date.now(),
})

/** The user says something, and the line takes it. */
function say(outbox: Outbox) {
  const message = outbox.add({ kind: 1, content: '在吗' })
  outbox.markSent(message)
  return message
}

/** Whether each message counts as unsent once the history lacks them all at this second. */
async function failedAt(second: number, outbox: Outbox) {
  vi.setSystemTime(start + second * 1000)
  await outbox.compare(talk())
  return outbox.list.map(({ hasFailed = false }) => hasFailed)
}

test.each([
  ['waits for a tap', ['在吗'], ['在吗', 'a.png']],
  ['is gone if it had got through', ['在吗', '在吗', sentPhoto], []],
])('what the app was closed with %s', async (_, said, left) => {
  const before = new Outbox('1')
  await before.compare(talk('在吗'))
  before.add({ kind: 1, content: '在吗' })
  before.add({ kind: 2, file: photo }).md5 = sentPhoto.md5
  await new TalkFiles().keep(sentPhoto.md5, photo)
  await before.compare(talk('在吗'))

  const after = new Outbox('1')
  await after.compare(talk(...said))
  expect(after.list.map(({ content, file }) => content ?? file?.name)).toEqual(left)
  expect(after.list.every(({ hasFailed }) => hasFailed)).toBe(true)
})

test.each([
  [0, 10],
  [15, 40],
  [60, 130],
  [3600, 3730],
])('after %i s without a network a text may still arrive until second %i', async (gone, last) => {
  vi.setSystemTime(start)
  const outbox = new Outbox(`gone for ${gone}`)
  say(outbox)
  expect(await failedAt(gone, outbox)).toEqual([false])
  // On the same line this one can't arrive before the first.
  say(outbox)
  expect(await failedAt(gone + 1, outbox)).toEqual([false, false])
  expect(await failedAt(last, outbox)).toEqual([false, false])
  expect(await failedAt(last + 1, outbox)).toEqual([true, false])
})

test('on a line that has ended nothing arrives any more, however long the network is gone', async () => {
  vi.setSystemTime(start)
  const outbox = new Outbox('ended')
  say(outbox)
  outbox.lineEnded()
  expect(await failedAt(15, outbox)).toEqual([true])
})

test('what the line took right before the app was closed may still arrive for two minutes', async () => {
  vi.setSystemTime(start)
  const before = new Outbox('closed')
  say(before)
  await before.compare(talk())

  const after = new Outbox('closed')
  expect(await failedAt(120, after)).toEqual([false])
  expect(await failedAt(121, after)).toEqual([true])
  expect(await failedAt(122, new Outbox('closed'))).toEqual([true])
})

test('a text that is typed anew, as it was not sent, arrives in place of nothing else', async () => {
  const outbox = new Outbox('typed anew')
  outbox.add({ kind: 1, content: '在吗' }).hasFailed = true
  say(outbox)
  await outbox.compare(talk('在吗'))
  expect(outbox.list).toMatchObject([{ hasFailed: true }])
})
