import '../../platform/testCaches'
import { beforeEach, expect, test } from 'vitest'
import { saveUserId } from '../../api/identity'
import { Outbox } from './Outbox'
import type { Talk } from './Talk'

beforeEach(() => saveUserId(7))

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
