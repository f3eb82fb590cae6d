import { afterEach, expect, test, vi } from 'vitest'

const kept = new Map<string, string>()
const fullStorage = {
  getItem: (key: string) => kept.get(key) ?? null,
  removeItem: (key: string) => kept.delete(key),
  setItem: () => {
    throw new DOMException('', 'QuotaExceededError')
  },
}

afterEach(() => vi.unstubAllGlobals())

test('without room a value lives until the app is closed, and the outdated one is gone', async () => {
  kept.set('contact', '1').set('name', '林晓峰')
  vi.stubGlobal('localStorage', fullStorage)
  const { readStoredInt, readStoredString, writeStoredInt } = await import('./stored')
  writeStoredInt('contact', 2)
  expect([readStoredInt('contact'), readStoredString('name')]).toEqual([2, '林晓峰'])
  expect([...kept.keys()]).toEqual(['name'])
})
