import 'fake-indexeddb/auto'
import { openDB } from 'idb'
import { expect, test } from 'vitest'
import { readBody, UnsentResults, unsentResult } from './UnsentResults'

/** What the next start of the app finds. */
async function afterRestart(): Promise<UnsentResults> {
  const results = new UnsentResults()
  await results.load()
  return results
}

test('every unsent result outlives a restart, in the order of its upload', async () => {
  const results = new UnsentResults()
  await results.keep(unsentResult('CacheTypeTrain', 12, { n: 3 }))
  await results.keep({ ...unsentResult('CacheTypeTestIn', 12, { n: 2 }), time: 2000 })
  await results.keep({ ...unsentResult('CacheTypeTestIn', 12, { n: 1 }), time: 1000 })
  await results.keep(unsentResult('CacheTypeTestIn', 0, { n: 'somebody else' }))

  const found = await afterRestart()
  expect(found.of(12).map(readBody)).toEqual([{ n: 1 }, { n: 2 }, { n: 3 }])
  expect(found.of(0)).toHaveLength(1)
  expect(found.of(7)).toEqual([])
})

test('keeping a result again replaces it, and taking it out is final', async () => {
  const results = new UnsentResults()
  const result = unsentResult('CacheTypePCF', 20, { name: '张三' })
  await results.keep(result)
  await results.keep({ ...result, body: { name: '李四' } })
  expect(results.of(20).map(readBody)).toEqual([{ name: '李四' }])

  await results.remove(result.id)
  expect(results.of(20)).toEqual([])
  expect((await afterRestart()).of(20)).toEqual([])
})

test('what is set aside stays on the phone without asking to be uploaded', async () => {
  const results = new UnsentResults()
  const result = unsentResult('CacheTypePCF', 30, {})
  await results.keep(result)
  await results.setAside(results.of(30)[0]!)

  expect(results.of(30)).toEqual([])
  expect((await afterRestart()).of(30)).toEqual([])
  const stored = await (await openDB('unsent')).get('results', result.id)
  expect(stored).toMatchObject({ setAside: true })
})

test('nothing of the body can be read on the phone', async () => {
  const result = unsentResult('CacheTypePCF', 40, { name: 'Li Ming' })
  await new UnsentResults().keep(result)
  const stored = await (await openDB('unsent')).get('results', result.id)
  expect(stored.cacheData).toMatch(/^([0-9a-f]{32})+$/)
})
