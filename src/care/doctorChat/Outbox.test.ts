import '../../platform/testCaches'
import { beforeEach, expect, test, vi } from 'vitest'
import { saveUserId } from '../../api/identity'
import { Outbox } from './Outbox'
import type { Talk } from './Talk'

beforeEach(() => {
  vi.useRealTimers()
  saveUserId(7)
})

/** A history of these texts, all by the patient. */
const talk = (...texts: string[]): Talk => ({
  chat: {} as Talk['chat'],
  entries: texts.map(
    (content, id) => ({ id: String(id), kind: 1, content, sender: '7' }) as Talk['entries'][0],
  ),
  asked: Date.now(),
})

test.each([
  ['waits for a tap', ['在吗'], [{ content: '在吗', hasFailed: true }]],
  ['is gone if it had got through', ['在吗', '在吗'], []],
])('a text that the app was closed with %s', async (_, said, left) => {
  const before = new Outbox('1')
  await before.compare(talk('在吗'))
  before.add({ kind: 1, content: '在吗' }).sent = Date.now()
  before.add({ kind: 3, file: new File(['a'], 'a.m4a'), seconds: 3 })
  await before.compare(talk('在吗'))

  const after = new Outbox('1')
  await after.compare(talk(...said))
  expect(after.list).toMatchObject(left)
  expect(after.waiting).toEqual([])
})

test.each([
  [0, undefined, 11],
  [15, undefined, 41],
  [60, undefined, 131],
  [3600, undefined, 3731],
  [15, 1, 15],
])(
  'without a network for %i s, on a line that ends after %s s, a text is given up after %i s',
  async (gone, end, givenUp) => {
    vi.useFakeTimers({ toFake: ['Date'] })
    const start = Date.now()
    const outbox = new Outbox(`${gone} ${end}`)
    const say = () => Object.assign(outbox.add({ kind: 1, content: '在吗' }), { sent: Date.now() })
    const first = say()
    for (let second = 0; !first.hasFailed; second++) {
      vi.setSystemTime(start + second * 1000)
      if (second === end) outbox.lineEnded()
      if (second >= gone) await outbox.compare(talk())
      // On the same line this one can't arrive before the first.
      if (second === gone + 1) say()
    }
    expect(Date.now() - start).toBe(givenUp * 1000)
    expect(outbox.list.filter(({ hasFailed }) => hasFailed)).toEqual([first])
  },
)

test('a text that is typed anew, as it was not sent, arrives in place of nothing else', async () => {
  const outbox = new Outbox('typed anew')
  outbox.add({ kind: 1, content: '在吗' }).hasFailed = true
  outbox.add({ kind: 1, content: '在吗' }).sent = Date.now()
  await outbox.compare(talk('在吗'))
  expect(outbox.list).toMatchObject([{ hasFailed: true }])
})
