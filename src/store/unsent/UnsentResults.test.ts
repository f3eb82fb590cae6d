import 'fake-indexeddb/auto'
import '../../platform/testLocks'
import { openDB } from 'idb'
import { expect, test, vi } from 'vitest'
import { whileClaimed, withhold } from './claims'
import { readBody, unsentResult, unsentResults } from './UnsentResults'

const bodiesOf = async (patientId: number) => Promise.all((await unsentResults.of(patientId)).map(readBody))

test('every unsent result is found again, in the order of its upload', async () => {
  await unsentResults.keep(unsentResult('CacheTypeTrain', 12, { n: 3 }))
  await unsentResults.keep({ ...unsentResult('CacheTypeTestIn', 12, { n: 2 }), time: 2000 })
  await unsentResults.keep({ ...unsentResult('CacheTypeTestIn', 12, { n: 1 }), time: 1000 })
  await unsentResults.keep(unsentResult('CacheTypeTestIn', 0, { n: 'somebody else' }))

  expect(await bodiesOf(12)).toEqual([{ n: 1 }, { n: 2 }, { n: 3 }])
  expect(await unsentResults.of(0)).toHaveLength(1)
  expect(await unsentResults.of(7)).toEqual([])
})

test('keeping a result again replaces it, and taking it out is final', async () => {
  const result = unsentResult('CacheTypePCF', 20, { name: '张三' })
  await unsentResults.keep(result)
  await unsentResults.keep({ ...result, body: { name: '李四' } })
  expect(await bodiesOf(20)).toEqual([{ name: '李四' }])

  await unsentResults.remove(result.id)
  expect(await unsentResults.of(20)).toEqual([])
})

test('what is secured while it’s being measured belongs to nobody else until that’s over', async () => {
  const result = unsentResult('CacheTypeTrain', 30, {})
  const release = withhold(result.id)
  await unsentResults.keep(result)
  expect(await unsentResults.of(30)).toEqual([])
  release()
  await vi.waitFor(async () => expect(await unsentResults.of(30)).toHaveLength(1))
})

test('who blocks site data, and locks with them, can still train and send', async () => {
  for (const method of ['query', 'request'] as const) {
    vi.spyOn(navigator.locks, method).mockRejectedValue(new DOMException('', 'SecurityError'))
  }
  withhold('a training')
  expect(await unsentResults.of(50)).toEqual([])
  expect(await whileClaimed('a training', async () => 'sent')).toBe('sent')
  vi.restoreAllMocks()
})

test('nothing of the body can be read on the phone', async () => {
  const result = unsentResult('CacheTypePCF', 40, { name: 'Li Ming' })
  await unsentResults.keep(result)
  const stored = await (await openDB('unsent')).get('results', result.id)
  expect(stored.cacheData).toMatch(/^([0-9a-f]{32})+$/)
})
